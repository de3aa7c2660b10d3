namespace Ordovan.GameLogic.UI;

public sealed partial class ChangeSkinPanel
{
    /// <summary>Soldiers in ranks, and a war flag among them.</summary>
    public sealed class SoldierFormationUI : ISubUI
    {
        const float fWidth = 5.5f, fHeight = 4.9f, fOffRow = 0.2f, fScaleX = 50, fScaleY = 30;
        const float UsualScale = 10, WidestSoldier = 2.45f, LeastSoldier = 0.1f, ModelScale = 7, FlagScale = 70;
        /// <summary>The ranks are measured for a view of half this one's height.</summary>
        const float Enlarged = 1.7f;

        SceneObject? mParent, mFlagObj;
        Vector3 flagPlace;
        readonly List<Vector3> mSoldierPositions = [];
        readonly List<SceneObject> mSodiers = [];
        string battleMode = "", flagWanted = "";

        public SoldierFormationUI(SceneObject go, int deep) : base(go) => Deep = deep;

        public int SubSoldierType { get; private set; }
        int Deep { get; }

        public override void OnStart()
        {
            base.OnStart();
            mParent = GetChild("Parent");
            if (mParent is not null) mParent.Transform.LocalScale = new(Enlarged);
        }

        public override void Open(VarStore? store)
        {
            if (mParent is null || store is null || DSerMgr.Ins.SubSoldierTypeInfoSer is not { } types) return;
            base.Open(store);
            SubSoldierType = store.GetInt(0);
            if (types.GetSoldierDataByType(SubSoldierType) is not { } soldier) return;
            Place(soldier.ActorNumsMul, soldier.ActorUIOffset);
            ClearSoldiers();
            battleMode = $"{ResourceDefine.SoldierModel}{soldier.BattleModel}_Blue";
            var scale = soldier.UISoldierScale > 0 ? soldier.UISoldierScale : UsualScale;
            Helper.Asset.LoadAssetAsync<SceneObject>(battleMode, OnLoadComplete, VarStores.Of(scale));
        }

        /// <summary>The back ranks stand higher, further left, and behind the others.</summary>
        void Place(float size, Vector2 offset)
        {
            size = Math.Clamp(size, LeastSoldier, WidestSoldier);
            var rows = (int)(fHeight / size);
            var columns = (int)((fWidth - fOffRow * rows) / size);
            mSoldierPositions.Clear();
            for (var row = 0; row < rows; row++)
                for (var column = 0; column < columns; column++)
                {
                    var x = offset.X - size / 2 - size * column - fOffRow * row;
                    var y = offset.Y - size / 2 - size * row;
                    mSoldierPositions.Add(new(fScaleX * x, -fScaleY * y, rows - row + Deep));
                }
        }

        void OnLoadComplete(object? oAsset, string strFileName, VarStore? varStore)
        {
            if (oAsset is not SceneObject model || strFileName != battleMode || mParent is not { Alive: true }) return;
            var scale = varStore?.GetCount() > 0 ? varStore.GetFloat(0) : UsualScale;
            for (var i = mSoldierPositions.Count - 1; i >= 0; i--) CreateSoldierModle(mSoldierPositions[i], model, scale);
        }

        void CreateSoldierModle(Vector3 pos, SceneObject model, float scale)
        {
            if (Put(model, pos, scale * ModelScale) is not { } soldier) return;
            var actor = new ActorController(soldier.Get<MultidireData>());
            actor.Init();
            actor.Play(ActorController.CHARACTER_STAND);
            Sort(actor, (int)pos.Z);
            mSodiers.Add(soldier);
        }

        public void ChangeFlag(string img, Vector3 pos)
        {
            Helper.Asset.Destroy(mFlagObj);
            mFlagObj = null;
            (flagWanted, flagPlace) = (img.Length > 0 ? ResourceDefine.FlagModel + img : "", pos);
            if (img.Length > 0) Helper.Asset.LoadAssetAsync<SceneObject>(flagWanted, OnLoadFlagComplete);
        }

        void OnLoadFlagComplete(object? oAsset, string strFileName, VarStore? varStore)
        {
            // Another flag may have been chosen since.
            if (oAsset is not SceneObject model || strFileName != flagWanted || mFlagObj is not null || mParent is not { Alive: true }) return;
            mFlagObj = Put(model, flagPlace, FlagScale);
            if (mFlagObj is null) return;
            mFlagObj.Transform.LocalRotation = GameDefine.QUATERNION_180;
            var flag = new FlagController(mFlagObj.Get<NonoDirData>());
            flag.Init();
            flag.Play(FlagController.CHARACTER_STAND);
            Sort(flag, Deep + mSoldierPositions.Count);
        }

        SceneObject? Put(SceneObject model, Vector3 pos, float scale)
        {
            if (Helper.Asset.Instantiate(model, mParent!.Transform) is not { } copy) return null;
            (copy.Transform.LocalPosition, copy.Transform.LocalRotation) = (pos with { Z = 0 }, Quaternion.Identity);
            copy.Transform.LocalScale = model.Transform.LocalScale * scale;
            API.Tools.SetLayer(copy, "UI");
            copy.SetActive(true);
            return copy;
        }

        static void Sort(CharacterController figure, int order)
        {
            figure.SetOrderInLayer(order);
            figure.SetSortingLayerName(GameLayerSortDefine.Layer_Normal);
        }

        public void ClearSoldiers()
        {
            foreach (var soldier in mSodiers) Helper.Asset.Destroy(soldier);
            mSodiers.Clear();
        }

        public override void OnDestroy()
        {
            ClearSoldiers();
            Helper.Asset.Destroy(mFlagObj);
            mParent = null;
            mFlagObj = null;
            flagWanted = "";
            battleMode = "";
            base.OnDestroy();
        }
    }
}
