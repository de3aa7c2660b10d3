namespace Ordovan.GameLogic.Service;

/// <summary>Whether a gift still has a portion for the player.</summary>
public enum RedPacketState
{
    /// <summary>The player can still take a portion.</summary>
    NoGet,

    /// <summary>The player has taken a portion.</summary>
    HasGet,

    /// <summary>All portions are taken.</summary>
    None,
}

/// <summary>A gift for all members of the alliance, divided into portions.</summary>
public sealed class RedPacketItemData(AllianceGift gift) : IRowAbout
{
    object IRowAbout.About => sGiftUID;
    public string mSender { get; } = gift.Sender;

    /// <summary>When the gift was sent, in seconds since 1970.</summary>
    public long mSendTimer { get; } = gift.Time;

    public string sGiftUID { get; } = gift.Id;

    /// <summary>The number of portions that members have taken.</summary>
    public int HasGetCount { get; private set; } = gift.PortionsTaken;

    /// <summary>The number of portions in all.</summary>
    public int TotalCount { get; private set; } = gift.Portions;

    public RedPacketState State { get; private set; } = StateOf(gift.PortionsTaken, gift.Portions, gift.HasTaken);

    public void UpdateValue(AllianceGiftTaken gift)
    {
        HasGetCount = gift.PortionsTaken;
        TotalCount = gift.Portions;
        State = StateOf(gift.PortionsTaken, gift.Portions, gift.HasTaken);
    }

    static RedPacketState StateOf(int portionsTaken, int portions, bool hasTaken) =>
        portionsTaken >= portions ? RedPacketState.None
        : hasTaken ? RedPacketState.HasGet
        : RedPacketState.NoGet;
}

/// <summary>The window with the gifts that members' purchases have brought to their alliance.</summary>
public sealed class RedPacketPanelService : AllianceWindowService<RedPacketPanel>
{
    const int MaxGifts = 50;

    readonly DictionaryEx<string, RedPacketItemData> Packets = new();

    protected override void OnStart(VarStore? varStore)
    {
        Packets.Clear();
        Receive<AllianceGiftList>(AllianceAnswers.SC_GUILD_LIST_LUCK_GIFT, OnGetGiftList);
        Receive<AllianceGiftTaken>(AllianceAnswers.SC_GUILD_REQUEST_LUCK_GIFT, OnGetGift);
        // Other members can take portions and add gifts at any time.
        RequestOften(static () => QueryGiftList(0, MaxGifts));
    }

    protected override void OnPanel(RedPacketPanel panel) => panel.On<string>(RedPacketItem.ONGETGIFT, QueryGift);

    static void QueryGiftList(int begion, int end) =>
        Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_LUCK_GIFT_LIST, begion, end);

    static void QueryGift(string sGiftUid) => Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_LUCK_GIFT, sGiftUid);

    void OnGetGiftList(AllianceGiftList list)
    {
        Packets.Clear();
        foreach (var gift in list.Gifts)
            Packets[gift.Id] = new(gift);
        Shown?.FreshPanel([.. Packets.Values]);
    }

    void OnGetGift(AllianceGiftTaken answer)
    {
        if (!answer.IsDone)
        {
            if (GetObstacle(answer) is { } reason)
                API.CommonUI.ShowSystemText(API.Text.GetUIString(reason));
            return;
        }
        if (!Packets.TryGetValue(answer.Id, out var gift))
            return;
        gift.UpdateValue(answer);
        Shown?.FreshPanel([.. Packets.Values]);
        var question =
            $"{API.Text.GetUIString("UI_RedPacket_05", gift.mSender)}\n{API.Text.GetUIString("UI_RedPacket_8")}";
        API.CommonUI.ShowMsgBox(question, MessageBoxType.OK_CANCEL, static _ =>
        {
            if (DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(ItemIds.TavernToken) is { } token)
                API.UIService.Open<CommonDrawRollsPanelService>(VarStores.Of(token));
        });
    }

    /// <summary>Returns the text key of the reason why the player got no portion, or null if it isn't known.</summary>
    static string? GetObstacle(AllianceGiftTaken gift) =>
        gift.Portions < 1 ? "UI_RedPacket_06"
        : gift.PortionsTaken >= gift.Portions ? "UI_RedPacket_04"
        : gift.HasTaken ? "UI_RedPacket_07"
        : null;
}
