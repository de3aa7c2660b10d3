namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that lets the player share a place, a hero or a battle, and choose with whom. If the message can't be
/// sent now, the window stays open.
/// </summary>
public sealed class SharePosSubPanelService : WindowService<SharePosSubPanel>
{
    /// <summary>The kind of thing that the player shares.</summary>
    public enum ShareType
    {
        /// <summary>A place on the map.</summary>
        DecarePos = 0,

        /// <summary>A place from the player's bookmarks, with the name that the player gave it.</summary>
        DecarePosFromCollectUI = 1,
        BattleReport = 2,

        /// <summary>One of the player's own heroes.</summary>
        Hero = 3,
    }

    public sealed record Arguments(ShareType Type, BattleReprotChatData? Report = null, string HeroUid = "")
    {
        public SharedPlace Place { get; init; } = new(Name: "", Level: "", Owner: "", X: 0, Y: 0);
    }

    /// <summary>How the player shares something.</summary>
    public enum ShareChannel
    {
        Chat = 0,
        Mail = 1,

        /// <summary>The clipboard, with the tile's coordinates. Only for testers.</summary>
        Board = 2,

        /// <summary>
        /// The clipboard, with the tile's coordinates and the id of a province nearby. Only for testers.
        /// </summary>
        BoardWithFamousCityID = 3,
    }

    Arguments content = new(ShareType.DecarePos);

    /// <summary>The message to the chat that is being sent.</summary>
    string sentText = "";

    public static void SharePlace(SharedPlace place) => SharePlace(ShareType.DecarePos, place);

    /// <param name="name">The name that the player gave the place.</param>
    public static void ShareBookmark(int x, int y, string name) =>
        SharePlace(ShareType.DecarePosFromCollectUI, new(name, Level: "", Owner: "", x, y));

    static void SharePlace(ShareType type, SharedPlace place)
    {
        if (ChatLimits.RefuseIfOnIsland())
            return;
        if (Island.IsHidden(place.X, place.Y))
            API.CommonUI.ShowSystemText(API.Text.GetUIString(IslandHours.Forbidden));
        else
            Open(new(type) { Place = place });
    }

    public static void ShareReport(BattleReportUnit report) => Open(new(ShareType.BattleReport, Report: new(report)));

    /// <summary>Shares one of the player's own heroes.</summary>
    public static void ShareHero(string uid) => Open(new(ShareType.Hero, HeroUid: uid));

    /// <summary>Whether there is any way to share a place. Without one, the buttons for it are hidden.</summary>
    public static bool SharesPlaces => ChatPanelService.IsOpen || MailPanelService.IsOpen || LaunchInfo.bGM;

    static void Open(Arguments arguments) => API.UIService.Open<SharePosSubPanelService>(arguments);

    protected override SharePosSubPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigh<SharePosSubPanel>(varStore);

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<Arguments>() is { } arguments)
            content = arguments;
        Listen(API.Chat.Delivered, OnDelivered);
    }

    protected override void OnPanel(SharePosSubPanel panel) =>
        panel.On<ShareTypeCellData>(SharePosSubPanel.CLICK_SHARE, Share);

    protected override void OnShown(SharePosSubPanel panel) => panel.ShowTargets(content.Type);

    void Share(ShareTypeCellData target)
    {
        if (target.shareChannel == ShareChannel.Chat)
        {
            SendToChat(target.chatTypeData);
            return;
        }
        if (target.shareChannel == ShareChannel.Mail)
            API.UIService.Open<WriteMailPanelService>(new WriteMailPanelService.Arguments(Text: CreateMailText()));
        else
            CopyPosition(withProvince: target.shareChannel == ShareChannel.BoardWithFamousCityID);
        API.UIService.Close(this);
    }

    /// <summary>
    /// Sends the message. The window closes when the others have received it. The cooldown of the chat window doesn't
    /// apply here.
    /// </summary>
    void SendToChat(ChatTypeData channel)
    {
        if (!ChatLimits.CanWriteIn(channel) || ChatLimits.HasReachedLimit(channel))
            return;
        ChatLimits.SendOrAskToPay(
            channel,
            offer: () => Status, // The question closes together with this window.
            () =>
            {
                sentText = CreateChatMessage();
                API.Chat.SendToChannel(channel, sentText);
            }
        );
    }

    void OnDelivered(string text)
    {
        if (text == sentText)
            API.UIService.Close(this);
    }

    string CreateChatMessage()
    {
        var place = content.Place;
        return content.Type switch
        {
            ShareType.BattleReport => ChatText.BattleHead + content.Report?.ToJson(),
            ShareType.Hero => ChatText.ShareHero + content.HeroUid,
            // The player has chosen the name of a bookmark. So send finished text, which the server checks as if it had
            // been typed, instead of text keys that each reader's client translates.
            ShareType.DecarePosFromCollectUI => ChatText.SharePosition
                + API.Text.GetUIString("UIShareToChatGreen", API.Role.Name, place.Name, place.X, place.Y),
            _ => place.Write(API.Role.Name),
        };
    }

    string CreateMailText()
    {
        var place = content.Place;
        var land = Wording.Land(API.ChatDataTool.ProcessBuildName(place.Name), place.Level, place.Owner);
        return Wording.Place(land, place.X, place.Y);
    }

    // ---------- for testers

    void CopyPosition(bool withProvince)
    {
        var (x, y) = (content.Place.X, content.Place.Y);
        Host.Clipboard = withProvince ? $"ID=\"{FindNearestProvince(x, y)}\" Pos=\"{x},{y}\"" : $"{x} {y}";
    }

    /// <summary>
    /// Returns the nearest province outside a few special regions, searching outwards along a diagonal of the map. If
    /// there is none, returns the last province found, or 0.
    /// </summary>
    static int FindNearestProvince(int x, int y)
    {
        const int maxSteps = 2000;
        const int tilesPerStep = 5;
        const int heartland = 20;
        const int farIsles = 31;
        const int ruins = 32;
        string[] closedRegions = [.. new int[] { farIsles, ruins, heartland }.Select(API.Text.GetRegionNameByID)];
        var province = 0;
        for (var step = 0; step < maxSteps; step++)
            foreach (var distance in new int[] { tilesPerStep * step, -tilesPerStep * step })
            {
                if (WorldMapManager.Instance.GetArea(x + distance, y + distance) is not { } area)
                    continue;
                province = WorldMapManager.ProvinceOf(area.index);
                if (!closedRegions.Contains(API.Text.GetRegionName(province)))
                    return province;
            }
        return province;
    }
}
