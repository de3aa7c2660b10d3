namespace Ordovan.GameLogic.Service;

/// <summary>The window with another player's profile. The caller passes either the data or just the name.</summary>
public sealed class OtherLordPanelService : WindowService<OtherLordPanel>
{
    public const int Known = 0;
    public const int ByName = 1;

    /// <summary>The text key of the server's message that no player has this name.</summary>
    public const string Nobody = "UIFunc_Nobody";

    PlayerInfo? mPlayerInfo;
    string name = "";

    protected override void OnStart(VarStore? varStore)
    {
        mPlayerInfo = null;
        name = "";
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_SERVER_PLAYER, OnPlayerMsgHandler);
        if (varStore?.GetCount() > 1 && varStore.GetInt(0) == ByName)
            name = varStore.GetString(1);
        CloseOnMessage(Nobody);
        Request(() => OnQueryPlayerInfo(name));
    }

    /// <summary>Fills the panel, because the server's answer can arrive before the layout has loaded.</summary>
    protected override void OnShown(OtherLordPanel panel)
    {
        if (mPlayerInfo is { } known)
            panel.OnPlayerInfo(known);
    }

    public static void OnQueryPlayerInfo(string name)
    {
        if (name.Length == 0)
            return;
        Helper.Net.Send(CS_SUBMSG_PLAYER.C_S_NOTICE_QUERY, new WideText(name));
    }

    void OnPlayerMsgHandler(VarStore args)
    {
        if (mPanel is null || PlayerInfo.Read(args) is not { } answer || !answer.IsAbout(name))
            return;
        mPlayerInfo = answer;
        mPanel.OnPlayerInfo(answer);
    }

    /// <summary>The public data of a player.</summary>
    public sealed class PlayerInfo
    {
        const int MinValues = 10;
        const int Medals = 29;

        public string Alliance = "";
        public string Name = "";
        public int Peerage;
        public int Prestige;
        public int GridCount;
        public int GridMaxCount;
        public int SubCityCount;
        public int SubCityMaxCount;
        public int ExtraCityCount;
        public int ExtraCityMaxCount;
        public int Contribution;
        public int Exploit;
        public string Notice = "";
        public int PhotoId;
        public int Level;
        public int ArmyCount;
        public int ArmyMax;
        public int SoldierCount;
        public int SoldierMax;
        public int HeroCount;
        public int CityPosX;
        public int CityPosY;
        public int HonourPeerage;
        public int HeadFrame;
        public string LastName = "";
        public int CampId = -1;

        /// <summary>The ids of the displayed medals, or null if the server has sent none.</summary>
        public List<string>? MedalList;

        /// <summary>
        /// Returns whether this is the player with the given name. A late answer can be about a player whose card was
        /// open before. Old messages contain former names, so these count too.
        /// </summary>
        public bool IsAbout(string name) => Typed.Same(Name, name) || Typed.Same(LastName, name);

        /// <summary>Reads a player's data, or returns null if the message is about something else.</summary>
        public static PlayerInfo? Read(VarStore args)
        {
            if (args.GetCount() < MinValues)
                return null;
            if ((SC_SUBMSG_PLAYER)args.GetInt(2) != SC_SUBMSG_PLAYER.S_C_NOTICE_QUERY)
                return null;
            args.Position = 3;
            var player = new PlayerInfo
            {
                Alliance = args.GetWideStr(),
                Name = args.GetWideStr(),
                Peerage = args.GetInt(),
                Prestige = args.GetInt(),
                GridCount = args.GetInt(),
                GridMaxCount = args.GetInt(),
                SubCityCount = args.GetInt(),
                SubCityMaxCount = args.GetInt(),
                ExtraCityCount = args.GetInt(),
                ExtraCityMaxCount = args.GetInt(),
                Contribution = args.GetInt(),
                Exploit = args.GetInt(),
                Notice = args.GetWideStr(),
                PhotoId = args.GetInt(),
                Level = args.GetInt(),
                ArmyCount = args.GetInt(),
                ArmyMax = args.GetInt(),
                SoldierCount = args.GetInt(),
                SoldierMax = args.GetInt(),
                HeroCount = args.GetInt(),
                CityPosX = args.GetInt(),
                CityPosY = args.GetInt(),
                HonourPeerage = args.GetInt(),
                HeadFrame = args.GetInt(),
                LastName = args.GetWideStr(),
                CampId = args.GetInt(),
            };
            if (args.GetCount() <= Medals)
                return player;
            player.MedalList = [];
            for (var left = args.GetInt64(); left > 0 && args.Position < args.GetCount(); left--)
                player.MedalList.Add(args.GetString());
            return player;
        }
    }
}
