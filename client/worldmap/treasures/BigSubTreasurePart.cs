namespace Ordovan.GameLogic.UI;

/// <summary>
/// The page for great treasures, which several players share. It shows the player the way to their treasure, or offers
/// a paid search for another one.
/// </summary>
[Layout("OperationActivityPanel", "BigTreasurePart")]
public sealed class BigSubTreasurePart(SceneObject go) : ISubUI(go)
{
    [Child("BtnSearch")]
    CButton mSearchBtn = null!;

    [Child("Tips")]
    CText mtips = null!;

    [Child("Tips2")]
    CText mtips2 = null!;

    [Child("LoopVerticalScrollRect")]
    LoopVerticalScrollRect loopVerticalScrollRect = null!;

    /// <summary>The type of the great treasure that lies on the map for the player, or null if there is none.</summary>
    int? availableType;

    /// <summary>Whether the player has collected as many treasures as a day allows.</summary>
    bool reachedDailyLimit;

    public override void OnStart()
    {
        base.OnStart();
        mSearchBtn.Clicked.Add(Search);
        loopVerticalScrollRect.On(SubTrasureScoll.Chosen, Search);
        SetItem();
        Subscriptions.Receive<GreatTreasureState>(ServerMsgDefine.SERVER_CUSTOMMSG_BIGT_COUNT, OnCount);
        Subscriptions.Receive<GreatTreasurePlace>(ServerMsgDefine.SERVER_CUSTOMMSG_BIGTREASURE_SEARCH, OnFound);
        Subscriptions.FollowAll(UpdateTip, [.. GreatTreasures.Counters]);
        Subscriptions.Request(RequestState);
    }

    /// <summary>
    /// Asks the server where the player's treasure lies, which costs nothing. If there is none, offers a paid search,
    /// unless the player has already collected as many treasures as a day allows.
    /// </summary>
    void Search()
    {
        if (availableType is { } type)
            Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_BIGTREASURE_SEARCH, type);
        else if (reachedDailyLimit)
            API.CommonUI.ShowSystemText(API.Text.GetUIString(GreatTreasures.NoSharesLeft));
        else
            API.UIService.Open<BigTreasureSearchPanelSvr>();
    }

    static void RequestState() => Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_BIGT_COUNT);

    void SetItem()
    {
        loopVerticalScrollRect.SetCellClass<SubTrasureScoll>();
        loopVerticalScrollRect.Fill(
            (Tables.Get<DBigTreasureTypeSer>()?.GetAll() ?? [])
                .Where(static type => type.ShowInAct != 0)
                .Select(static type => new SubTrasureScollData(
                    API.Text.GetUIString(type.Name),
                    ResourceDefine.WorldResNPCPath + type.Icon,
                    Count: 0
                ))
                .ToList()
        );
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        RequestState();
        UpdateTip();
    }

    void UpdateTip()
    {
        var sorts = Enumerable.Range(1, GreatTreasures.Counters.Count).ToList();
        mtips.text = API.Text.GetUIString(
            "UI_DailyActivity_17", // "Great treasures taken today: {4} {0} {5} {1} {6} {2} {7} {3}"
            [
                .. sorts.Select(static sort => (object)API.Role.CountGreatTreasures(sort)),
                // Each of these sorts has only one type of treasure, with the same number.
                .. sorts.Select(GetTypeName),
            ]
        );
    }

    void OnCount(GreatTreasureState state)
    {
        if (Tables.Get<DBigTreasureTypeSer>()?.GetInfoByTreasureType(state.Type) is not { } type)
            return;
        if (state.IsThere)
            availableType = state.Type;
        else if (availableType == state.Type)
            availableType = null;
        reachedDailyLimit = state.CanFindMore == false;
        mSearchBtn.LooksDisabled = availableType is null && reachedDailyLimit;
        if (state.IsThere)
            mtips2.text =
                API.Text.GetUIString("BigTreasure_Tips")
                + API.Text.GetUIString("UI_Refreshed", API.Text.GetUIString(type.Name));
        else if (availableType is null)
            mtips2.text = API.Text.GetUIString(
                reachedDailyLimit ? GreatTreasures.NoSharesLeft : GreatTreasures.NoneWaiting
            );
    }

    static void OnFound(GreatTreasurePlace place)
    {
        if (WorldMapManager.Instance.GetArea(place.X, place.Y) is null)
            return;
        var region = WorldMapManager.ProvinceNameAt(place.X, place.Y);
        API.CommonUI.ShowMsgBox(
            API.Text.GetUIString("BigTreasure_SearchResult01", region, GetTypeName(place.Type)), // "Look in {0}: {1}."
            MessageBoxType.OK_CANCEL,
            _ => API.GoToTools.GoToTile(place.X, place.Y, touch: true),
            confrContent: "MainPanel_GoThere",
            titleContent: "BigTreasure_SearchTitle"
        );
        RequestState();
    }

    static string GetTypeName(int type) => API.Text.GetUIString("BigTreasure_" + type);
}
