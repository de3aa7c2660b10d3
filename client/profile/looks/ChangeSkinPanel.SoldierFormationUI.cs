namespace Ordovan.GameLogic.UI;

public sealed partial class ChangeSkinPanel
{
    /// <summary>Soldiers in formation, with a war flag among them.</summary>
    public sealed class SoldierFormationUI(SceneObject go, int deep) : SoldierFormaSubUI(go, deep)
    {
        const float FlagScale = 70;

        /// <summary>The scale of the formation, which is designed for a smaller view.</summary>
        const float FormationScale = 1.35f;

        SceneObject? mFlagObj;
        Vector3 flagPlace;
        string flagWanted = "";

        public override void OnStart()
        {
            base.OnStart();
            if (mParent is not null)
                mParent.Transform.LocalScale = new(FormationScale);
        }

        public void ChangeFlag(string img, Vector3 pos)
        {
            Helper.Asset.Destroy(mFlagObj);
            mFlagObj = null;
            flagWanted = img.Length > 0 ? ResourceDefine.FlagModel + img : "";
            flagPlace = pos;
            if (img.Length > 0)
                Helper.Asset.LoadAssetAsync<SceneObject>(flagWanted, OnLoadFlagComplete);
        }

        void OnLoadFlagComplete(object? oAsset, string strFileName, VarStore? varStore)
        {
            // The player may have selected another flag while this one was loading.
            if (
                oAsset is not SceneObject model
                || strFileName != flagWanted
                || mFlagObj is not null
                || mParent is not { Alive: true }
            )
                return;
            mFlagObj = AddFigure(model, flagPlace, FlagScale);
            if (mFlagObj is null)
                return;
            mFlagObj.Transform.LocalRotation = GameDefine.QUATERNION_180;
            var flag = new FlagController(mFlagObj.Get<NonoDirData>());
            flag.Init();
            flag.Play(FlagController.CHARACTER_STAND);
            SetSortingOrder(flag, FrontOrder);
        }

        public override void OnDestroy()
        {
            Helper.Asset.Destroy(mFlagObj);
            mFlagObj = null;
            flagWanted = "";
            base.OnDestroy();
        }
    }
}
