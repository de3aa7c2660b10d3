namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window about another alliance and its relation to the player's own. Its argument is the data that the server
/// sent.
/// </summary>
public sealed class OtherAlliancePanelService : WindowService<OtherAlliancePanel>
{
    string name = "";

    protected override void OnStart(VarStore? varStore)
    {
        name = (varStore?.GetObject(0) as AllianceInfo)?.Name ?? "";
        Listen(EventDefine.SC_GUILD_REQUEST_OTHER_GUILD_INFO, e =>
        {
            if (e.data is { } args && AllianceInfo.Read(args) is var info && info.Name == name)
                Shown?.Show(info);
        });
        foreach (
            var change in (EventDefine[])
                [
                    EventDefine.SC_GUILD_REQUEST_RELATION_RESULT,
                    EventDefine.SC_GUILD_CANCEL_REQUEST_RELATION,
                    EventDefine.SC_GUILD_CANCEL_RELATION_RESULT,
                    EventDefine.SC_GUILD_MAKE_RELATION_RESULT,
                ]
        )
            Listen(change, _ => Query());
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD, args =>
        {
            if (
                (AllianceAnswers)args.GetInt(2)
                is AllianceAnswers.SC_GUILD_APPLY_RESULT
                    or AllianceAnswers.SC_GUILD_CANCEL_APPLY
            )
                Query();
        });
        // The other alliance has accepted, declined or ended the relation.
        Receive(RegionAnswers.SC_SUB_MSG_UPDATE_RELATION, _ => Query());
        // The other alliance has made an offer.
        Receive(S2C_NOTIFY_TYPE.NEW_NOTIFY_GUILD, _ => Query());
        CloseOnMessage("UIAlliance_Gone");
        // The player has joined or left an alliance.
        Follow(RolePropertyManager.GUILDNAME, Query);
        // Another officer of the player's alliance can make or withdraw an offer at any time.
        RequestOften(Query);
    }

    void Query() => Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GUILD_RELATION, new WideText(name));

    /// <summary>The public data of an alliance.</summary>
    public sealed class AllianceInfo
    {
        public string Name = "";
        public string CapitalName = "";
        public string LeaderName = "";
        public string Notice = "";
        public string ShortName = "";
        public string regionId = "";
        public string regionName = "";
        public int Level;
        public int Power;
        public int MemberCount;
        public int MemberCountMax;
        public int Relation;
        public int Apply;
        public int GuildState;
        public int CityCount;
        public int ColorId;
        public int PlayerApplyLv;
        public int CloseDiplomacy;
        public int AncientCountry = -1;

        /// <summary>
        /// The server time when the war with the player's alliance ends, or 0. They stay enemies until then.
        /// </summary>
        public long Peace;

        /// <summary>The relation that this alliance offers to the player's, or 0.</summary>
        public int Offered;

        /// <summary>Reads the server's answer to a question about another alliance.</summary>
        public static AllianceInfo Read(VarStore args)
        {
            args.Position = 3;
            var alliance = new AllianceInfo
            {
                Name = args.GetWideStr(),
                Level = args.GetInt(),
                CapitalName = args.GetWideStr(),
                Power = args.GetInt(),
                MemberCount = args.GetInt(),
                Relation = args.GetInt(),
                Apply = args.GetInt(),
                LeaderName = args.GetWideStr(),
                Notice = args.GetWideStr(),
                ShortName = args.GetWideStr(),
                GuildState = args.GetInt(),
                CityCount = args.GetInt(),
                ColorId = args.GetInt(),
                MemberCountMax = args.GetInt(),
                regionId = args.GetString(),
                PlayerApplyLv = args.GetInt(),
                CloseDiplomacy = args.GetInt(),
                AncientCountry = args.GetInt(),
                Peace = args.GetInt64(),
                Offered = args.GetInt(),
            };
            alliance.regionName =
                alliance.regionId.Length == 0
                    ? API.Text.GetUIString("UICollect11")
                    : API.DataService.Get<AllianceService>()?.parseCityName(alliance.regionId) ?? "";
            return alliance;
        }
    }
}
