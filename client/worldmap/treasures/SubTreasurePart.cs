using static Common.SmallTreasures;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The page for small treasures near the player's city. The player can renew them twice a day, first for free and
/// then for money.
/// </summary>
[Layout("OperationActivityPanel", "TreasurePart")]
public sealed class SubTreasurePart(SceneObject go) : ISubUI(go)
{
    const string MapObjectScript = "WorldNpc";

    /// <summary>The text that stands for treasures of any kind when the server is asked for the nearest one.</summary>
    const string AnyKind = "";

    [Child("BtnFree")]
    CButton mFreeBtn = null!;

    [Child("BtnCost")]
    CButton mCostBtn = null!;

    [Child("BtnCost/Text")]
    CText mCost = null!;

    [Child("Notice")]
    SceneObject mNotice = null!;

    [Child("LoopVerticalScrollRect")]
    LoopVerticalScrollRect loopVerticalScrollRect = null!;

    public override void OnStart()
    {
        base.OnStart();
        mFreeBtn.Clicked.Add(() => Reset(C2S_RESET.CS_SUB_MSG_FREE_RESET));
        mCostBtn.Clicked.Add(() => Reset(C2S_RESET.CS_SUB_MSG_RESET));
        SetItem();
        loopVerticalScrollRect.On<SubTrasureScollData>(SubTrasureScoll.Chosen, static treasure =>
            FindTreasure(treasure.ItemID)
        );
        Subscriptions.Receive(S2C_RESET.SC_SUB_MSG_FREE_RESET, OnReset);
        Subscriptions.Receive(S2C_RESET.SC_SUB_MSG_RESET, OnReset);
        Subscriptions.Receive<MapPoint>(S2C_RESET.Where, static place =>
            API.GoToTools.GoToTile(place.X, place.Y, touch: true)
        );
        Subscriptions.Follow(RolePropertyManager.PLAYERRESCOUNT, SetState);
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        SetState();
    }

    void SetItem()
    {
        loopVerticalScrollRect.SetCellClass<SubTrasureScoll>();
        var rows = new List<SubTrasureScollData>();
        foreach (var treasure in Tables.Get<DailyWorldTreasureSerializer>()?.GetData() ?? [])
            if (
                DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(treasure.ItemID) is
                { Script: MapObjectScript, Photo: { } photo } row
            )
                rows.Add(
                    new(API.Text.GetNameString(row.Name), ResourceDefine.WorldResNPCPath + photo, treasure.Num)
                    {
                        ItemID = treasure.ItemID,
                    }
                );
        loopVerticalScrollRect.Fill(rows);
    }

    /// <summary>
    /// Returns the setting with the hours in which players can renew their treasures, and the price of the second
    /// renewal of a day.
    /// </summary>
    static (string Hours, int Price) LoadConfig() =>
        (API.Text.GetGameConfigString(HoursSetting), ReadPrice(API.Text.GetGameConfigString(PriceSetting)).Amount);

    void SetState()
    {
        var (hours, price) = LoadConfig();
        var renewal = NextRenewal(API.Role.PlayerResCount, hours, GameTime.PassedTodaySeconds);
        mFreeBtn.Owner.SetActive(renewal == FreshCount.CanFree);
        mCostBtn.Owner.SetActive(renewal == FreshCount.CanCost);
        mNotice.SetActive(renewal == FreshCount.Not);
        mCost.text = API.Text.GetUIString("UI_DailyActivity_08", price); // "Move them elsewhere for {0} silver"
    }

    /// <summary>Asks the server to renew the treasures. The buttons stay disabled until it has answered.</summary>
    void Reset(C2S_RESET request) =>
        SingleRequest.Send(gameObject, static () => API.Role.PlayerResCount, () => Helper.Net.Send(request));

    /// <summary>Shows the new treasures on the map, and offers to take the player there.</summary>
    static void OnReset()
    {
        WorldMapManager.Instance.RequestView();
        API.CommonUI.ShowMsgBox(
            API.Text.GetUIString("UI_DailyActivity_14"), // "Your treasures lie somewhere else now. Go and see?"
            MessageBoxType.OK_CANCEL,
            static _ => FindTreasure(AnyKind),
            titleContent: "UI_DailyActivity_03" // "Small treasures"
        );
    }

    /// <summary>
    /// Asks the server for the nearest treasure of a kind. When the answer arrives, the map shows this treasure.
    /// </summary>
    /// <param name="item">The item id of the kind, or <see cref="AnyKind"/>.</param>
    static void FindTreasure(string item) => Helper.Net.Send(C2S_RESET.Where, item);
}
