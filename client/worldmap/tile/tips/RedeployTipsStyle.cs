using static Ordovan.GameLogic.UI.RedeployTipsStyle.TipsInfoType;

namespace Ordovan.GameLogic.UI;

/// <summary>The lines about a kind of place, from top to bottom.</summary>
public abstract class RedeployTipsStyle(ClickedPlace place)
{
    /// <summary>The kinds of lines about a place.</summary>
    public enum TipsInfoType
    {
        /// <summary>A line between two groups of lines.</summary>
        Separator = 0,

        /// <summary>The player who holds the place.</summary>
        Name = 1,

        /// <summary>The alliance that holds the place, or to which its holder belongs.</summary>
        Alliance = 2,
        Climate = 3,

        /// <summary>An effect of the climate or the ground.</summary>
        ClimateDesc = 4,

        /// <summary>A further text about the place.</summary>
        ResDesc = 5,

        /// <summary>A text that stands out, such as a benefit of the place for its holder.</summary>
        Occupy = 6,

        /// <summary>The time until the place can be attacked again.</summary>
        AvoidWar = 7,
        Crop = 8,
        Metal = 9,
        Wood = 10,
        Stone = 11,

        /// <summary>All guards of the place, including beaten ones, or a note that the place is protected.</summary>
        Defenders = 12,

        /// <summary>The time until new guards arrive, or until an effect on the place ends.</summary>
        DefendersRefresh = 13,

        /// <summary>The nation or group of players to which the land around a city belongs.</summary>
        BuildTip = 14,

        /// <summary>The group to which the land belongs in the search for land.</summary>
        TileTip = 15,
        Ocean = 16,

        /// <summary>Not in use: the time until the place is taken.</summary>
        AllianceOccupy = 17,

        /// <summary>The guards who are left now. Only shown while beaten guards haven't been replaced yet.</summary>
        GuardLeaveCount = 18,

        /// <summary>Not in use: the time until a holy spring is renewed.</summary>
        SpringHolyRefresh = 21,

        /// <summary>Not in use: the time until a holy field is renewed.</summary>
        ResHolyRefresh = 22,

        /// <summary>
        /// One of the players who were the first to attack the famous city or wonder, with their portrait.
        /// </summary>
        RoleHeadPlayerName = 23,

        /// <summary>The heading above the players who were the first to attack the famous city or wonder.</summary>
        RoleHeadTitle = 24,
    }

    protected ClickedPlace Place => place;
    protected TileDetailInfo Detail => place.Detail!;
    protected WorldBuildInfo? Build => place.Building;

    protected abstract IEnumerable<TipsInfo> CreateLines();

    /// <summary>Returns the lines, without separators that have nothing above or below them.</summary>
    public List<TipsInfo> GetLines()
    {
        var lines = new List<TipsInfo>();
        foreach (var line in CreateLines())
            if (line.Type != Separator || lines is [.., { Type: not Separator }])
                lines.Add(line);
        if (lines is [.., { Type: Separator }])
            lines.RemoveAt(lines.Count - 1);
        return lines;
    }

    /// <summary>
    /// Returns the lines for a place about which the server has sent the details. Null when there is nothing to show.
    /// </summary>
    public static RedeployTipsStyle? Create(ClickedPlace place) =>
        (place.Building?.CityType ?? GetType(place.Tile)) switch
        {
            CityType.CONF_CITY_TYPE_OCEAN => new TipsOceanStyle(place),
            CityType.CONF_CITY_TYPE_ALLIANCEGOLD => new TipsAllianceGoldStyle(place),
            CityType.CONF_CITY_TYPE_BLOCK => new TipsBlockStyle(place),
            >= CityType.CONF_CITY_TYPE_C_0 and <= CityType.CONF_CITY_TYPE_B or CityType.CONF_CITY_TYPE_ISLAND =>
                new TipsCityCStyle(place),
            CityType.CONF_CITY_TYPE_S => new TipsCitySStyle(place),
            var type when type.IsWonder() => new TipsWonder1Style(place),
            CityType.CONF_CITY_TYPE_BRIDGE => new TipsBridgeStyle(place),
            CityType.CONF_CITY_TYPE_PORT => new TipsPortStyle(place),
            var type when type.IsFort() => new TipsAllianceBuildStyle(place),
            CityType.CONF_CITY_TYPE_TRADE_HOUSE => new TipsTradeHouseStyle(place),
            var type when type.IsPrivateBuilding() => new TipsPersonalBuildStyle(place),
            _ => null,
        };

    static CityType GetType(Tile tile)
    {
        if (tile.resLevel <= 1 && TilePicture.IsWater(tile))
            return CityType.CONF_CITY_TYPE_OCEAN;
        return GetField(tile)?.IsForAlliances == true
            ? CityType.CONF_CITY_TYPE_ALLIANCEGOLD
            : CityType.CONF_CITY_TYPE_BLOCK;
    }

    protected static ResourcesblockInfo? GetField(Tile tile) =>
        Tables.Get<ResourcesBlockSerializer>()?.GetRessourceInfo(tile.resId, tile.resLevel);

    // ---------- shared lines

    /// <summary>Returns the name, or a question mark while the holder is secret.</summary>
    protected string NameOrQuestionMark(string name) =>
        place.IsHolderSecret ? API.Text.GetUIString("UI_QuestionMask") : name;

    /// <summary>Returns the lines about the player and the alliance that hold the place.</summary>
    /// <param name="nobody">The text key to show when nobody holds the place.</param>
    protected IEnumerable<TipsInfo> CreateHolderLines(
        string player,
        string alliance,
        string nobody = "Redeploy_Tip_ResourceDesc7" // "Held by nobody"
    )
    {
        if (player.Length > 0)
            yield return new(Name, NameOrQuestionMark(player));
        else if (alliance.Length == 0)
            yield return new(ResDesc, API.Text.GetUIString(nobody));
        // Hide the alliance on the island, because even its members fight each other there without knowing it.
        if (alliance.Length == 0 || place.IsHolderSecret && player.Length > 0)
            yield break;
        var name = NameOrQuestionMark(alliance);
        var relation = place.IsHolderSecret
            ? null
            : API.DataService.Running<WorldRegionService>()?.GetRelationByAllianceName(alliance);
        var relationName = relation is { } kind and > eGuideRelation.GUILD_RELATION_NULL
            ? AllianceTexts.GetRelationName(kind)
            : null;
        yield return new(Alliance, string.IsNullOrEmpty(relationName) ? name : $"{name} ({relationName})");
    }

    /// <summary>
    /// Returns how long the place is protected, who guards it, when beaten guards are replaced, and what the server
    /// says about taking it.
    /// </summary>
    protected IEnumerable<TipsInfo> CreateDefenceLines()
    {
        var now = GameTime.GetServerTimestamp;
        if (Detail.TruceEnds > now)
            yield return new(AvoidWar, Until: Detail.TruceEnds);
        if (Build?.bProtectSCity == true)
            yield return new(Defenders, API.Text.GetUIString("UIUnLockRegion017")); // "Protected"
        else if (Detail.AllGuards > 0)
            yield return new(Defenders, DescribeGuards(Detail.AllGuards));
        if (Detail.GuardsReturn > now)
        {
            yield return new(GuardLeaveCount, DescribeGuards(Detail.Guards));
            yield return new(DefendersRefresh, Until: Detail.GuardsReturn);
        }
        if (Detail.Obstacle.Length > 0)
            yield return new(ResDesc, API.Text.GetStringPlus(Detail.Obstacle));
    }

    /// <summary>Returns the stratagems that both sides of a war use here, and how long they last.</summary>
    protected IEnumerable<TipsInfo> CreateStratagemLines()
    {
        if (
            place.IsHolderSecret
            || Build is not { } city
            || API.DataService.Running<StratagemDataService>() is not { } stratagems
        )
            yield break;
        foreach (var stratagem in stratagems.GetActiveStratagems(city.ServerX, city.ServerY))
        {
            yield return new(ResDesc, API.Text.GetUIString("UI_Said", stratagem.allianceName, stratagem.Name));
            yield return new(
                DefendersRefresh,
                Standby: API.Text.GetUIString("RedeployTips_EffectEnds"),
                Until: stratagem.End
            );
        }
    }

    /// <summary>Returns the number of armies, or of soldiers if that is known, and their strength.</summary>
    string DescribeGuards(int count)
    {
        var soldiers = place.Soldiers;
        var strength = API.Text.GetUIString(
            Detail.ExtraDefence > 0 ? "UIUnLockRegion016" : "UIUnLockRegion007", // "level {0} (reinforced)" / "level {0}"
            Detail.GuardLevel
        );
        return Wording.List([Wording.FullAmount(soldiers > 0 ? soldiers * count : count), strength]);
    }

    protected static bool IsModuleOpen(SWITCH_UPDATA_MODULE module) => API.GameFunc.GetUpdateModuleGameFuncSate(module);

    protected static string GetNationName(int id) => API.Text.GetUIString("AncientCountry_" + id);

    /// <summary>Returns which nation or group of players the land around a city belongs to.</summary>
    protected IEnumerable<TipsInfo> CreateRegionLines()
    {
        if (Build is null || Tables.Get<AncientCountrySerializer>() is not { } table)
            yield break;
        if (
            table.GetLandType(WorldMapManager.ProvinceAt(Build.ServerX, Build.ServerY), out var land)
            is not { } province
        )
            yield break;
        if (GetRegionName(province.AncientID, land) is { Length: > 0 } name)
            yield return new(BuildTip, name);
    }

    /// <summary>Returns the name of the nation or group to which the land belongs, or an empty text.</summary>
    string GetRegionName(List<int> nations, List<LandType> land)
    {
        var oldNation = land.Where(static type => type is >= LandType.OldNation_China and <= LandType.OldNation_Persia)
            .DefaultIfEmpty()
            .Min();
        if (oldNation != LandType.None)
            return API.Text.GetUIString(
                IsModuleOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ORDOVAN) ? "UI_ORDOVAN" : "UI_Ancient05",
                GetNationName((int)oldNation)
            );
        if (land.Contains(LandType.NotOldNation_Wild) || land.Contains(LandType.OldNation_Wild))
            return GetNationName((int)LandType.OldNation_Wild);
        if (land.Contains(LandType.NewPlayer))
        {
            var ownNation = API.Role.NoviceRegion.Find(nations.Contains);
            var name = GetNationName(ownNation > 0 ? ownNation : nations[^1]);
            return API.Text.GetUIString(
                nations.Contains(API.Role.AncientID) ? "StaticsFontColorYellow" : "StaticsFontColorRed2",
                name
            );
        }
        if (land.Contains(LandType.NewLand))
            return API.Text.GetUIString("UI_Ancient03"); // "beyond the sea"
        // Leave this out when a player already lives there, because it no longer matters.
        if (land.Contains(LandType.GuildFight))
            return Detail.Holder.Length > 0 ? "" : API.Text.GetUIString("UI_Ancient02"); // "open to all…"
        return land.Contains(LandType.Neutral) ? API.Text.GetUIString("UI_Ancient04") : ""; // "without a lord"
    }

    /// <summary>Returns the group to which the land belongs in the search for land.</summary>
    protected IEnumerable<TipsInfo> CreateKindLines()
    {
        if (
            GetField(place.Tile) is { } field
            && Tables.Get<DResourceSearchSer>()?.GetByResType(field.ResType) is { } kind
        )
            yield return new(TileTip, API.Text.GetUIString($"UI_Research_0{kind.ShowType + 1}"));
    }

    /// <summary>Returns the climate and the terrain, and on request the effects of both.</summary>
    protected IEnumerable<TipsInfo> CreateLandLines(bool withEffects)
    {
        if (
            WorldMapManager.Instance.GetArea(place.Tile.dataX, place.Tile.dataY) is not { } area
            || API.Buff.GetClimateBuff((int)area.climate) is not { } climate
        )
            yield break;
        var ground = place.Tile.GetTerrainType();
        yield return new(
            TipsInfoType.Climate,
            Wording.List([API.Text.GetBuffString(climate.BuffName), API.Text.GetUIString(ground.ToString())])
        );
        if (withEffects)
        {
            var climateBuff = climate.BuffID;
            var terrainBuff = API.Buff.GetTerrainBuffInfo((int)area.layer)?.BuffID ?? "";
            if (GetEffect(climateBuff) is { Length: > 0 } climateEffect)
                yield return new(ClimateDesc, climateEffect);
            // If both have the same effect, a city gets it only once. Marching armies get both, so show an effect on
            // their speed twice.
            if (
                GetEffect(terrainBuff) is { Length: > 0 } terrainEffect
                && (terrainBuff != climateBuff || UIUtilTools.SpeedChange(terrainBuff) != 0)
            )
                yield return new(ClimateDesc, terrainEffect);
        }
        if (Tables.Get<PreLoseSerializer>()?.GetPreLoseInfoById((int)area.layer) is { } loss)
            yield return new(ClimateDesc, API.Text.GetBuffString(loss.PreLoseDes));
    }

    /// <summary>Returns the description of a buff, or an empty text if there is none.</summary>
    protected static string GetEffect(string buff) =>
        buff.Length > 0 && API.Buff.GetBufferInfo(buff) is { } row ? API.Text.GetBuffString(row.BuffDes) : "";

    /// <summary>Returns what the place gives to those who take it.</summary>
    protected static IEnumerable<TipsInfo> CreateGainLines(params string[] gains)
    {
        if (gains is [] or [""])
            yield break;
        yield return new(Separator);
        foreach (var gain in gains)
            yield return new(Occupy, gain);
    }

    /// <summary>Returns the players who were the first to attack the place.</summary>
    protected IEnumerable<TipsInfo> ShowHeadRank(string strRankTitle)
    {
        if (Detail.PortraitsOfFirstAttackers is not { Count: > 0 } heads)
            yield break;
        yield return new(Separator);
        yield return new(RoleHeadTitle, API.Text.GetUIString(strRankTitle));
        foreach (var (rank, (player, portrait)) in heads.Index())
            yield return new(RoleHeadPlayerName, player, $"{rank + 1}@{portrait}");
    }
}
