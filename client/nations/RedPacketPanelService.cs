namespace Ordovan.GameLogic.Service;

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

    static void QueryGiftList(int firstIndex, int lastIndex) =>
        Helper.Net.Send(
            AllianceOrders.CS_GUILD_REQUEST_LUCK_GIFT_LIST,
            new AskAllianceGifts { First = firstIndex, Last = lastIndex }
        );

    /// <summary>Takes the player's portion of a gift.</summary>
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
            if (GetObstacleKey(answer) is { } obstacleKey)
                API.CommonUI.ShowSystemText(API.Text.GetUIString(obstacleKey));
            return;
        }
        if (!Packets.TryGetValue(answer.Id, out var gift))
            return;
        gift.UpdateValue(answer);
        Shown?.FreshPanel([.. Packets.Values]);
        var question =
            // "You opened a gift from {0}." / "There is a token inside. Try your luck?"
            $"{API.Text.GetUIString("UI_RedPacket_05", gift.mSender)}\n{API.Text.GetUIString("UI_RedPacket_8")}";
        API.CommonUI.ShowMsgBox(question, MessageBoxType.OK_CANCEL, static _ =>
            CommonDrawRollsPanelService.OpenFor(ItemIds.TavernToken)
        );
    }

    /// <summary>Returns the text key of the reason why the player got no portion, or null if it isn't known.</summary>
    static string? GetObstacleKey(AllianceGiftTaken gift) =>
        gift.Portions < 1 ? "UI_RedPacket_06" // "This gift is gone."
        : gift.PortionsTaken >= gift.Portions ? "UI_RedPacket_04" // "All shares have been taken."
        : gift.HasTaken ? "UI_RedPacket_07" // "You have already had your share of this."
        : null;
}
