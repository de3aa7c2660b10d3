namespace Ordovan.GameLogic.Service;

/// <summary>The window with the alliance's red packets, which are gifts that members' purchases have brought.</summary>
public sealed class RedPacketPanelService : AllianceWindowService<RedPacketPanel>
{
    readonly DictionaryEx<string, RedPacketItemData> Packets = new();

    protected override void OnStart(VarStore? varStore)
    {
        Packets.Clear();
        Receive<RedPacketList>(AllianceAnswers.SC_GUILD_LIST_LUCK_GIFT, OnGetGiftList);
        Receive<RedPacketTaken>(AllianceAnswers.SC_GUILD_REQUEST_LUCK_GIFT, OnGetGift);
        // Other members can take portions and add red packets at any time.
        RequestOften(static () => QueryGiftList(begion: 0, RedPackets.MaxListed));
    }

    protected override void OnPanel(RedPacketPanel panel) => panel.On<string>(RedPacketItem.ONGETGIFT, QueryGift);

    /// <param name="begion">The index of the first red packet.</param>
    /// <param name="end">The index of the last one.</param>
    static void QueryGiftList(int begion, int end) =>
        Helper.Net.Send(
            AllianceOrders.CS_GUILD_REQUEST_LUCK_GIFT_LIST,
            new AskRedPackets { First = begion, Last = end }
        );

    /// <summary>Asks for the player's portion of a red packet.</summary>
    static void QueryGift(string sGiftUid) => Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_LUCK_GIFT, sGiftUid);

    void OnGetGiftList(RedPacketList list)
    {
        Packets.Clear();
        foreach (var packet in list.Packets)
            Packets[packet.Id] = new(packet);
        Shown?.FreshPanel([.. Packets.Values]);
    }

    void OnGetGift(RedPacketTaken answer)
    {
        if (!answer.IsDone)
        {
            if (GetObstacleKey(answer) is { } obstacleKey)
                API.CommonUI.ShowSystemText(API.Text.GetUIString(obstacleKey));
            return;
        }
        if (!Packets.TryGetValue(answer.Id, out var packet))
            return;
        packet.UpdateValue(answer);
        Shown?.FreshPanel([.. Packets.Values]);
        var question =
            // "You opened a gift from {0}." / "There is a token inside. Try your luck?"
            $"{API.Text.GetUIString("UI_RedPacket_05", packet.mSender)}\n{API.Text.GetUIString("UI_RedPacket_8")}";
        API.CommonUI.ShowMsgBox(
            question,
            MessageBoxType.OK_CANCEL,
            static _ => CommonDrawRollsPanelService.OpenFor(ItemIds.TavernToken),
            titleContent: "RedPacket_Title"
        );
    }

    /// <summary>Returns the text key of the reason why the player got no portion, or null if it isn't known.</summary>
    static string? GetObstacleKey(RedPacketTaken answer) =>
        answer.Portions < 1 ? "UI_RedPacket_06" // "This gift is gone."
        : answer.PortionsTaken >= answer.Portions ? "UI_RedPacket_04" // "All shares have been taken."
        : answer.HasTaken ? "UI_RedPacket_07" // "You have already had your share of this."
        : null;
}
