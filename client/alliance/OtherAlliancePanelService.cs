namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until one can look at other alliances.</summary>
public sealed class OtherAlliancePanelService : ShellService
{
    /// <summary>What anybody may know about an alliance.</summary>
    public sealed class AllianceInfo
    {
        public string Name = "", CapitalName = "", LeaderName = "", Notice = "", ShortName = "", regionId = "", regionName = "";
        public int Level, Power, MemberCount, MemberCountMax, Relation, Apply, GuildState, CityCount, ColorId, PlayerApplyLv, CloseDiplomacy;
        public int AncientCountry = -1;

        /// <summary>As the server answers a question about another alliance.</summary>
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
            };
            alliance.regionName = alliance.regionId.Length == 0
                ? API.Text.GetUIString("UICollect11")
                : API.DataService.Get<AllianceService>()?.parseCityName(alliance.regionId) ?? "";
            return alliance;
        }
    }
}
