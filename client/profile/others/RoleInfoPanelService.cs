namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with another player's card. It opens at once with the caller's data, asks the server for the rest, and
/// handles the buttons.
/// </summary>
public sealed class RoleInfoPanelService : WindowService<RoleInfoPanel>
{
    public enum SourceType
    {
        FromChat = 0,
        FromMap = 1,
        FromAlliance = 2,
        FromRank = 3,
        FromArena = 4,
        FromApply = 5,
        FromFriend = 6,
    }

    OtherLordPanelService.PlayerInfo? mPlayerInfo;
    SourceType mType;
    string mPlayerName = "";
    string uid = "";
    string guildname = "";
    string guildposition = "";
    string HeadIcon = "";
    string BaseInform = "";
    int level;
    int MainCityPosx;
    int MainCityPosy;
    int MainCityLevel;
    int HeadFrame;

    public override bool Start(VarStore? varStore)
    {
        // Without an argument there is nobody to show.
        if (varStore?.GetCount() > 0)
            return base.Start(varStore);
        API.UIService.Close(this);
        return false;
    }

    protected override void OnStart(VarStore? varStore)
    {
        Forget();
        Read(varStore!);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_SERVER_PLAYER, OnPlayerMsgHandler);
        CloseOnMessage(OtherLordPanelService.Nobody);
        Request(() => OtherLordPanelService.OnQueryPlayerInfo(mPlayerName));
    }

    protected override RoleInfoPanel? ShowPanel(VarStore? varStore) =>
        base.ShowPanel(
            VarStores.Of(
                (int)mType,
                new WideText(mPlayerName),
                uid,
                level,
                MainCityPosx,
                MainCityPosy,
                MainCityLevel,
                new WideText(guildname),
                new WideText(guildposition),
                HeadIcon,
                HeadFrame
            )
        );

    protected override void OnPanel(RoleInfoPanel panel)
    {
        panel.On(RoleInfoPanel.SENDEMAIL, OnSendMail);
        panel.On(RoleInfoPanel.CLICK_HEAD, () =>
            API.UIService.Open<OtherLordPanelService>(
                mPlayerInfo is null
                    ? VarStores.Of(OtherLordPanelService.ByName, mPlayerName)
                    : VarStores.Of(OtherLordPanelService.Known, mPlayerInfo)
            )
        );
        panel.On(RoleInfoPanel.CLICK_CORD, static data => API.GoToTools.GoToTile(data.GetInt(0), data.GetInt(1)));
        panel.On(RoleInfoPanel.CLICK_INFORM, () =>
            API.UIService.Open<InformPlayerPanelService>(
                VarStores.Of(new WideText(mPlayerName), new WideText(BaseInform))
            )
        );
        panel.On(RoleInfoPanel.CLICK_GUILD, static data =>
            API.DataService.Running<AllianceService>()?.OpenDetails(data.GetWideStr(0))
        );
    }

    protected override void OnShown(RoleInfoPanel panel) => panel.OnPlayerInfo(mPlayerInfo);

    void Forget()
    {
        mPlayerInfo = null;
        mPlayerName = uid = guildname = guildposition = HeadIcon = BaseInform = "";
        level = MainCityPosx = MainCityPosy = MainCityLevel = HeadFrame = 0;
    }

    /// <summary>Reads the arguments, which depend on the kind of caller.</summary>
    void Read(VarStore from)
    {
        mType = (SourceType)from.GetInt(0);
        if (mType == SourceType.FromChat)
        {
            (HeadIcon, HeadFrame) = (from.GetString(2), from.GetInt(3));
            if (from.GetObject(1) is not ChatData line)
                return;
            mPlayerName = line.Name;
            uid = line.UID;
            level = line.Level;
            MainCityLevel = line.MainCityLevel;
            BaseInform = line.Written;
            MainCityPosx = line.MainCityPosX;
            MainCityPosy = line.MainCityPosY;
            guildname = line.GuildName;
            guildposition = line.RealGuildPositioName;
            return;
        }
        if (!Enum.IsDefined(mType))
            return;
        mPlayerName = mType == SourceType.FromAlliance ? from.GetWideStr(1) : from.GetString(1);
        if (mType == SourceType.FromArena)
            HeadIcon = from.GetString(2);
        if (mType == SourceType.FromApply)
            BaseInform = from.GetString(2);
        if (mType is not (SourceType.FromMap or SourceType.FromAlliance))
            return;
        guildname = mType == SourceType.FromAlliance ? from.GetWideStr(2) : from.GetString(2);
        if (guildname.Length == 0)
            guildname = API.Text.GetUIString("NoAlliance");
        (MainCityPosx, MainCityPosy) = (from.GetInt(3), from.GetInt(4));
        if (mType == SourceType.FromAlliance)
            level = from.GetInt(5);
    }

    void OnPlayerMsgHandler(VarStore args)
    {
        if (
            mPanel is null
            || OtherLordPanelService.PlayerInfo.Read(args) is not { } answer
            || !answer.IsAbout(mPlayerName)
        )
            return;
        mPlayerInfo = answer;
        mPlayerName = answer.Name;
        if (mPanel.UIPrefab is not null)
            mPanel.OnPlayerInfo(answer);
    }

    void OnSendMail() =>
        API.Event.Send(
            EventDefine.OnCommonButtonClick,
            VarStores.Of(ConmmonFuncDefine.SENDEMAIL, VarStores.Of(1, new WideText(mPlayerName), uid))
        );
}
