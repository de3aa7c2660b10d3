namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that lets the player share a place, a hero or a battle, and choose with whom. Other windows open it with
/// the methods below. If the message can't be sent now, the window stays open.
/// </summary>
public sealed class SharePosSubPanelService : WindowService<SharePosSubPanel>
{
    /// <summary>What is shared. This is the first argument, and the values listed here follow it.</summary>
    public enum ShareType
    {
        /// <summary>x, y, the place's name as a text key, its level, and its owner's name.</summary>
        DecarePos = 0,

        /// <summary>x, y and the name that the player gave the place.</summary>
        DecarePosFromCollectUI = 1,

        /// <summary>A <see cref="BattleReprotChatData"/>.</summary>
        BattleReport = 2,

        /// <summary>The hero's uid.</summary>
        Hero = 3,
    }

    public enum ShareChannel
    {
        Chat = 0,
        Mail = 1,

        /// <summary>For testers: copies the tile to the clipboard. The other value also copies its province.</summary>
        Board = 2,
        BoardWithFamousCityID = 3,
    }

    /// <param name="name">A text key, or several joined by <see cref="ChatDataTool.CombinedBuildName"/>.</param>
    public static void SharePlace(int x, int y, string name, string level = "", string owner = "") =>
        Open(ShareType.DecarePos, x, y, name, level, owner);

    /// <param name="name">The name that the player gave the place.</param>
    public static void ShareBookmark(int x, int y, string name) => Open(ShareType.DecarePosFromCollectUI, x, y, name);

    public static void ShareReport(BattleReportUnit report) =>
        Open(ShareType.BattleReport, new BattleReprotChatData(report));

    /// <summary>Shares one of the player's own heroes.</summary>
    public static void ShareHero(string uid) => Open(ShareType.Hero, uid);

    /// <summary>Whether there is any way to share a place. Without one, the buttons for it are hidden.</summary>
    public static bool SharesPlaces => ChatPanelService.IsOpen || MailPanelService.IsOpen || LaunchInfo.bGM;

    static void Open(ShareType type, params ReadOnlySpan<object?> what) =>
        API.UIService.Open<SharePosSubPanelService>(VarStores.Of([type, .. what]));

    VarStore shared = VarStore.CreateVarStore();
    string said = "";

    protected override SharePosSubPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigh<SharePosSubPanel>(varStore);

    protected override void OnStart(VarStore? varStore)
    {
        shared = varStore ?? VarStore.CreateVarStore();
        API.Chat.Taken.Add(OnTaken);
        AtEnd(() => API.Chat?.Taken.Remove(OnTaken));
    }

    protected override void OnPanel(SharePosSubPanel panel) =>
        panel.On<ShareTypeCellData>(SharePosSubPanel.CLICK_SHARE, Share);

    void Share(ShareTypeCellData target)
    {
        if (target.shareChannel == ShareChannel.Mail)
        {
            API.UIService.Open<WriteMailPanelService>(new WriteMailPanelService.Arguments(Text: ForLetter()));
            API.UIService.Close(this);
            return;
        }
        if (target.shareChannel is ShareChannel.Board or ShareChannel.BoardWithFamousCityID)
        {
            var (x, y, _, _, _) = Place;
            Host.Clipboard =
                target.shareChannel == ShareChannel.Board ? $"{x} {y}" : $"ID=\"{ProvinceNear(x, y)}\" Pos=\"{x},{y}\"";
            API.UIService.Close(this);
            return;
        }
        if (
            API.DataService.Running<ChatDataService>()?.CheckLevel(target.chatTypeData) == false
            || ChatPanelService.HasReachedLimit(target.chatTypeData)
        )
            return;
        ChatPanelService.SendOrAskToPay(
            target.chatTypeData,
            () => Status,
            () =>
            {
                said = ForChat();
                API.Chat.Say(target.chatTypeData, said);
            }
        );
    }

    /// <summary>
    /// Returns the nearest province to the left or right in which players can live, or 0 if there is none.
    /// </summary>
    static int ProvinceNear(int x, int y)
    {
        const int steps = 2000;
        const int stride = 5;
        string[] closed = [.. ((int[])[31, 32, 20]).Select(API.Text.GetRegionNameByID)];
        var province = 0;
        for (var step = 0; step < steps; step++)
            foreach (var away in (int[])[stride * step, -stride * step])
            {
                if (WorldMapManager.Instance.GetArea(x + away, y + away) is not { } area)
                    continue;
                province = WorldMapManager.GetRegionProvinceId(area.index);
                if (!closed.Contains(API.Text.GetRegionName(province)))
                    return province;
            }
        return province;
    }

    void OnTaken(string text)
    {
        if (text == said)
            API.UIService.Close(this);
    }

    (int X, int Y, string Name, string Level, string Owner) Place =>
        (shared.GetInt(1), shared.GetInt(2), shared.GetString(3), shared.GetString(4), shared.GetString(5));

    string ForChat()
    {
        switch ((ShareType)shared.GetInt(0))
        {
            case ShareType.BattleReport:
                return ChatText.Mark + ChatText.BattleHead + (shared.GetObject(1) as BattleReprotChatData)?.ToJson();
            case ShareType.Hero:
                return ChatText.Mark + ChatText.ShareHero + shared.GetString(1);
            case ShareType.DecarePosFromCollectUI:
                return ChatText.Mark
                    + ChatText.SharePosition
                    + API.Text.GetUIString("UIShareToChatGreen", API.Role.Name, Place.Name, Place.X, Place.Y);
            default:
                return new ChatText.Place(Place.Name, Place.Level, Place.Owner, Place.X, Place.Y).Write(API.Role.Name);
        }
    }

    string ForLetter() =>
        Wording.Place(
            Wording.Land(API.ChatDataTool.ProcessBuildName(Place.Name), Place.Level, Place.Owner),
            Place.X,
            Place.Y
        );
}
