/*
 * Lists the kinds of work in the wild and shows how much of each daily limit is left. Opening the
 * page builds one row per entry of ArmyWork.All, and each cell derives its picture, texts and
 * moving figure from the row's march type alone. A click goes from the cell through the list to
 * the handler set in OnStart, which leads the player to a place for that work. The line with the
 * remaining counts is written separately from the rows, so a changed count never rebuilds the
 * list.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The page that lists what armies can do in the wild, and what is left of the limits for today.</summary>
[Layout("OperationActivityPanel", "CollectPart")]
public sealed class CollectPart(SceneObject go) : ISubUI(go)
{
    [Child("Left")]
    CText mTipsTxt = null!;

    [Child("LoopVerticalScrollRect")]
    LoopVerticalScrollRect loopVerticalScrollRect = null!;

    public override void OnStart()
    {
        base.OnStart();
        loopVerticalScrollRect.SetCellClass<CollectItemScoll>();
        loopVerticalScrollRect.On<CollectItemScollData>(CollectItemScoll.Chosen, static work =>
            WildWork.GoToPlaceFor(work.MarchType)
        );
        // The two records created here are not read on this page. They only trigger ShowRemaining,
        // which takes its numbers from CollectDataService.
        Subscriptions.Keep(new CollectHistroyRecord(), ShowRemaining);
        Subscriptions.Keep(new CollectRecord(), ShowRemaining);
        // Armies on their way count towards the limits, so a march that starts or ends can change
        // the numbers too.
        Subscriptions.ListenToAll(ShowRemaining, EventDefine.March_Create, EventDefine.March_Destroy);
        Subscriptions.Follow(RolePropertyManager.DOUBLESILVERLEFTCOUNT, ShowRemaining);
        Subscriptions.Follow(RolePropertyManager.DOUBLEEXPLEFTCOUNT, ShowRemaining);
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        API.RedPoint.MarkSeen(RedPointType.RED_TYPE_WORLD_LAND_COLLECT, API.Role.LoginDays);
        loopVerticalScrollRect.Fill(
            ArmyWork.All.Select(static work => new CollectItemScollData(work.Purpose)).ToList()
        );
        ShowRemaining();
    }

    void ShowRemaining()
    {
        // Without the service, the line keeps its previous text.
        if (API.DataService.Running<CollectDataService>() is not { } work)
            return;
        // The values fill the text by position, so their order must match its placeholders.
        // Training is left out because it has no limit.
        mTipsTxt.text = API.Text.GetUIString(
            "UI_WildExploreDesc",
            work.GetLeftCount(CollectType.CT_SEARCH),
            work.GetLeftCount(CollectType.CT_SALVAGE),
            work.GetLeftCount(CollectType.CT_COLLECT),
            API.Role.DoubleSilverLeftCount,
            API.Role.DoubleExpLeftCount
        );
    }

    /// <summary>Closes the page, and clears its list so that the cells free their animated figures.</summary>
    public override void Close()
    {
        loopVerticalScrollRect.ClearCells(true);
        base.Close();
    }
}

/// <summary>A kind of work in the wild, as a row of the list.</summary>
public sealed record CollectItemScollData(MarchType MarchType);

/// <summary>One kind of work in the wild, with the animated army or ship that does it.</summary>
[Layout("CollectItemScoll")]
public sealed class CollectItemScoll : ScrollCellBase
{
    /// <summary>Raised when the player clicks the row, with its <see cref="CollectItemScollData"/>.</summary>
    public const int Chosen = 20001;

    const int WalkerKind = 300;
    const int ShipKind = 200;
    const float WalkerScale = 1.3f;
    const float ShipScale = .6f;

    [Child(".")]
    CButton mButton = null!;

    [Child("rawTex")]
    CRawImage cRawImage = null!;

    [Child("Model")]
    SceneObject mModel = null!;

    [Child("imgNameBg/text")]
    CText nameTxt = null!;

    [Child("Desc")]
    CText mDesc = null!;

    /// <summary>
    /// At most one of the two controllers is set: the boat for salvaging, the army for other work.
    /// </summary>
    BoatController? mBoatController;
    MapArmyController? mArmyController;

    public override void Init()
    {
        base.Init();
        // The data is read at the time of the click, so this one handler stays right when the cell
        // gets another row.
        mButton.Clicked.Add(() => Raise(Chosen, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        // Any other value, null included, leaves the cell's picture, texts and figure as they
        // were.
        if (value is not CollectItemScollData { MarchType: var marchType })
            return;
        var kind = MarchKind.Of(marchType);
        // Decides scale, model kind and controller together. Salvaging gives a ship of kind 200 at
        // scale 0.6, while training gives a walker of kind 300 at 1.3.
        var usesShip = marchType == MarchType.PURPOSE_TYPE_SALVAGE;
        API.UITools.SetRawImage(
            cRawImage,
            ResourceDefine.ResourceResearchPath,
            marchType switch
            {
                MarchType.PURPOSE_TYPE_SALVAGE => "res_820",
                MarchType.PURPOSE_TYPE_SEARCH => "res_search",
                MarchType.PURPOSE_TYPE_TRAIN => "res_train",
                _ => "res_2360",
            }
        );
        nameTxt.text = API.Text.GetUIString(kind.Title);
        // The key of the description is the title's key followed by "Where", so a kind of work
        // needs both texts.
        mDesc.text = API.Text.GetUIString($"{kind.Title}Where");
        // Must run before a new figure is made, since overwriting the field would lose the only
        // reference here to the old one.
        ClearController();
        mModel.Transform.LocalScale = new(usesShip ? ShipScale : WalkerScale);
        if (usesShip)
            mBoatController = API.UITools.SetBoatModelIcon(
                mModel,
                x: 0,
                y: 0,
                z: 0,
                ShipKind,
                level: 1,
                MapArmyController.ARMY_RUN,
                GameLayerSortDefine.Layer_High
            );
        else
            mArmyController = API.UITools.SetMarchModleIcon(
                mModel,
                self: true,
                WalkerKind,
                level: 1,
                MapArmyController.ARMY_RUN,
                GameLayerSortDefine.Layer_Normal,
                sortingOrder: 100
            );
    }

    /// <summary>
    /// Clearing the fields makes repeated calls harmless, for example ClearData followed by
    /// Destroy.
    /// </summary>
    void ClearController()
    {
        mBoatController?.Destroy();
        mArmyController?.Destroy();
        mBoatController = null;
        mArmyController = null;
    }

    public override void ClearData()
    {
        ClearController();
        base.ClearData();
    }

    public override void Destroy()
    {
        ClearController();
        base.Destroy();
    }
}
