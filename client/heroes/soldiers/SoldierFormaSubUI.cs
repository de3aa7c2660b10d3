/*
 * Fills a rectangle of the UI with copies of one soldier model. Show computes the positions,
 * removes the old figures and starts loading the model; OnLoadComplete then creates one figure for
 * each position. The two halves share mSoldierPositions and battleMode, so both must be set before
 * the load starts. OnStart has to run before Show, because without mParent Show does nothing.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>Soldiers of one type, lined up as on the battlefield.</summary>
public class SoldierFormaSubUI : ISubUI
{
    const float fWidth = 5.5f;
    const float fHeight = 4.9f;
    const float fOffRow = 0.2f;
    const float fScaleX = 50;
    const float fScaleY = 30;
    const float DefaultScale = 10;
    const float MaxSoldierSize = 2.45f;
    const float MinSoldierSize = 0.1f;
    const float ModelScale = 9;

    protected SceneObject? mParent { get; private set; }
    readonly List<Vector3> mSoldierPositions = [];
    /// <summary>
    /// The figures created here, kept so that ClearSoldiers can destroy them before another type is
    /// shown or when the part goes away.
    /// </summary>
    readonly List<SceneObject> mSodiers = [];
    string battleMode = "";

    public SoldierFormaSubUI(SceneObject go, int deep)
        : base(go) => Deep = deep;

    public int SubSoldierType { get; private set; }
    protected int Deep { get; }

    /// <summary>The sorting order in front of all soldiers.</summary>
    protected int FrontOrder => Deep + mSoldierPositions.Count;

    public override void OnStart()
    {
        base.OnStart();
        mParent = GetChild("Parent");
    }

    /// <summary>Opens the part, and lines up soldiers of a type.</summary>
    public void Show(int subSoldierType)
    {
        if (mParent is null || Tables.Get<DSubSoldierTypeInfoSer>() is not { } types)
            return;
        Open(null);
        SubSoldierType = subSoldierType;
        if (types.GetSoldierDataByType(SubSoldierType) is not { } soldier)
            return;
        CalculatePositions(soldier.ActorNumsMul, soldier.ActorUIOffset, soldier.ActorInterval);
        ClearSoldiers();
        battleMode = $"{ResourceDefine.SoldierModel}{soldier.BattleModel}_Blue";
        var scale = soldier.UISoldierScale > 0 ? soldier.UISoldierScale : DefaultScale;
        Helper.Asset.LoadAssetAsync<SceneObject>(battleMode, OnLoadComplete, VarStores.Of(scale));
    }

    /// <summary>
    /// Calculates the positions of the soldiers. The back ranks are higher, further left, and behind the others.
    /// </summary>
    /// <param name="gap">The distance between columns, and between ranks.</param>
    void CalculatePositions(float size, Vector2 offset, Vector2 gap)
    {
        // The lower limit keeps the divisions below away from zero. At the upper limit of 2.45,
        // two ranks of two soldiers still fit.
        size = Math.Clamp(size, MinSoldierSize, MaxSoldierSize);
        var rows = (int)(fHeight / size);
        // Each rank is shifted left by fOffRow, so the total shift is taken off the width first.
        // Size 1 gives 4 ranks and (5.5 - 0.8) / 1 = 4 columns, thus 16 soldiers. The gaps are not
        // counted here.
        var columns = (int)((fWidth - fOffRow * rows) / size);
        mSoldierPositions.Clear();
        for (var row = 0; row < rows; row++)
        for (var column = 0; column < columns; column++)
        {
            var x = offset.X - size / 2 - (size + gap.X) * column - fOffRow * row;
            var y = offset.Y - size / 2 - (size + gap.Y) * row;
            // Z carries the sorting order, not a depth: with 4 ranks, the front one gets Deep + 4
            // and the last one Deep + 1. Y is negated so that later ranks stand higher. With size
            // 1 and no offset or gap, the first soldier is at (-25, 15) and the one behind it at
            // (-35, 45).
            mSoldierPositions.Add(new(fScaleX * x, -fScaleY * y, rows - row + Deep));
        }
    }

    void OnLoadComplete(object? oAsset, string strFileName, VarStore? varStore)
    {
        // Loading is asynchronous, so by now Show may have asked for another model, or OnDestroy
        // may have cleared mParent and battleMode. Such late results are dropped.
        if (oAsset is not SceneObject model || strFileName != battleMode || mParent is not { Alive: true })
            return;
        var scale = varStore?.GetCount() > 0 ? varStore.Get<float>() : DefaultScale;
        // Goes from the last position to the first, so the back ranks are created before those in
        // front.
        for (var i = mSoldierPositions.Count - 1; i >= 0; i--)
            CreateSoldierModle(mSoldierPositions[i], model, scale);
    }

    void CreateSoldierModle(Vector3 pos, SceneObject model, float scale)
    {
        if (AddFigure(model, pos, scale * ModelScale) is not { } soldier)
            return;
        var actor = new ActorController(soldier.Get<MultidireData>());
        actor.Init();
        actor.Play(ActorController.CHARACTER_STAND);
        SetSortingOrder(actor, (int)pos.Z);
        mSodiers.Add(soldier);
    }

    protected SceneObject? AddFigure(SceneObject model, Vector3 pos, float scale)
    {
        if (Helper.Asset.Instantiate(model, mParent!.Transform) is not { } copy)
            return null;
        // Z is reset because it holds the sorting order, which SetSortingOrder applies separately.
        copy.Transform.LocalPosition = pos with { Z = 0 };
        copy.Transform.LocalRotation = Quaternion.Identity;
        copy.Transform.LocalScale = model.Transform.LocalScale * scale;
        API.Tools.SetLayer(copy, "UI");
        copy.SetActive(true);
        return copy;
    }

    protected static void SetSortingOrder(CharacterController figure, int order)
    {
        figure.SetOrderInLayer(order);
        figure.SetSortingLayerName(GameLayerSortDefine.Layer_Normal);
    }

    public void ClearSoldiers()
    {
        foreach (var soldier in mSodiers)
            Helper.Asset.Destroy(soldier);
        mSodiers.Clear();
    }

    public override void OnDestroy()
    {
        ClearSoldiers();
        mParent = null;
        battleMode = "";
        base.OnDestroy();
    }
}
