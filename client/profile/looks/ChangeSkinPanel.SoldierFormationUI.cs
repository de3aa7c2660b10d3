namespace Ordovan.GameLogic.UI;

// The picture of a war flag.
public sealed partial class ChangeSkinPanel
{
    /// <summary>Soldiers in formation, with a war flag among them.</summary>
    public sealed class SoldierFormationUI(SceneObject go, int deep) : SoldierFormaSubUI(go, deep)
    {
        const float FlagScale = 70;

        /// <summary>The scale of the formation, which is designed for a smaller view.</summary>
        const float FormationScale = 1.35f;

        SceneObject? mFlagObj;
        Vector3 flagPosition;
        string requestedFlag = "";

        public override void OnStart()
        {
            base.OnStart();
            if (mParent is not null)
                mParent.Transform.LocalScale = new(FormationScale);
        }

        /// <summary>Replaces the flag.</summary>
        /// <param name="img">The name of the flag's model, or an empty string for no flag.</param>
        public void ChangeFlag(string img, Vector3 pos)
        {
            Helper.Asset.Destroy(mFlagObj);
            mFlagObj = null;
            requestedFlag = img.Length > 0 ? ResourceDefine.FlagModel + img : "";
            flagPosition = pos;
            if (img.Length > 0)
                Helper.Asset.LoadAssetAsync<SceneObject>(requestedFlag, OnLoadFlagComplete);
        }

        void OnLoadFlagComplete(object? oAsset, string strFileName, VarStore? varStore)
        {
            // The player may have selected another flag while this one was loading.
            if (
                oAsset is not SceneObject model
                || strFileName != requestedFlag
                || mFlagObj is not null
                || mParent is not { Alive: true }
            )
                return;
            mFlagObj = AddFigure(model, flagPosition, FlagScale);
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
            requestedFlag = "";
            base.OnDestroy();
        }
    }
}
