using static Ordovan.GameLogic.Service.AllianceService;

namespace Ordovan.GameLogic.Service;

/// <summary>Whether a gift still has a portion for the player.</summary>
public enum RedPacketState
{
    NoGet,
    HasGet,
    None,
}

/// <summary>A gift for all members of the alliance, divided into portions.</summary>
public sealed class RedPacketItemData(string sender, long timer, string uid, int has, int total, RedPacketState state)
    : IRowAbout
{
    object IRowAbout.About => sGiftUID;
    public string mSender { get; } = sender;
    public long mSendTimer { get; } = timer;
    public string sGiftUID { get; } = uid;
    public int HasGetCount { get; private set; } = has;
    public int TotalCount { get; private set; } = total;
    public RedPacketState State { get; private set; } = state;

    public void UpdateValue(int has, int total, RedPacketState state) =>
        (HasGetCount, TotalCount, State) = (has, total, state);

    public static RedPacketState StateOf(int has, int total, bool taken) =>
        has >= total ? RedPacketState.None
        : taken ? RedPacketState.HasGet
        : RedPacketState.NoGet;
}

/// <summary>The window with the gifts that members have given their alliance.</summary>
public sealed class RedPacketPanelService : AllianceWindowService<RedPacketPanel>
{
    const int First = 3;
    const int ValuesOfGift = 7;
    const int MaxGifts = 50;

    readonly DictionaryEx<string, RedPacketItemData> Packets = new();

    protected override void OnStart(VarStore? varStore)
    {
        Packets.Clear();
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD, args =>
        {
            switch ((AllianceAnswers)args.GetInt(2))
            {
                case AllianceAnswers.SC_GUILD_LIST_LUCK_GIFT:
                    OnGetGiftList(args);
                    break;
                case AllianceAnswers.SC_GUILD_REQUEST_LUCK_GIFT:
                    OnGetGift(args);
                    break;
            }
        });
        // Other members can take portions and add gifts at any time.
        RequestOften(static () => QueryGiftList(0, MaxGifts));
    }

    protected override void OnPanel(RedPacketPanel panel) =>
        panel.On(RedPacketItem.ONGETGIFT, static gift => QueryGift(gift.GetString(0)));

    static void QueryGiftList(int begion, int end) =>
        Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_LUCK_GIFT_LIST, begion, end);

    static void QueryGift(string sGiftUid) => Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_LUCK_GIFT, sGiftUid);

    void OnGetGiftList(VarStore args)
    {
        Packets.Clear();
        args.Position = First;
        for (var left = Math.Min(args.GetInt(), args.GetCount() / ValuesOfGift); left > 0; left--)
        {
            var time = args.GetInt64();
            var uid = args.GetString();
            var sender = args.GetWideStr();
            args.GetInt();
            var has = args.GetInt();
            var total = args.GetInt();
            var taken = args.GetInt() != 0;
            Packets[uid] = new(sender, time, uid, has, total, RedPacketItemData.StateOf(has, total, taken));
        }
        Shown?.FreshPanel([.. Packets.Values]);
    }

    void OnGetGift(VarStore args)
    {
        args.Position = First;
        var done = args.GetInt() != 0;
        var uid = args.GetString();
        var has = args.GetInt();
        var total = args.GetInt();
        var taken = args.GetInt() != 0;
        if (!done)
        {
            var why =
                total < 1 ? "UI_RedPacket_06"
                : has >= total ? "UI_RedPacket_04"
                : taken ? "UI_RedPacket_07"
                : "";
            if (why.Length > 0)
                API.CommonUI.ShowSystemText(API.Text.GetUIString(why));
            return;
        }
        if (!Packets.TryGetValue(uid, out var gift))
            return;
        gift.UpdateValue(has, total, RedPacketItemData.StateOf(has, total, taken));
        Shown?.FreshPanel([.. Packets.Values]);
        var question =
            $"{API.Text.GetUIString("UI_RedPacket_05", gift.mSender)}\n{API.Text.GetUIString("UI_RedPacket_8")}";
        API.CommonUI.ShowMsgBox(question, MessageBoxType.OK_CANCEL, static _ =>
        {
            if (DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(ItemIds.TavernToken) is { } token)
                API.UIService.Open<CommonDrawRollsPanelService>(VarStores.Of(token));
        });
    }
}
