using static Ordovan.GameLogic.UI.RedeployTipsStyle.TipsInfoType;

namespace Ordovan.GameLogic.UI;

/// <summary>The lines about a player's city, or about a town where a player can settle.</summary>
public sealed class TipsCityCStyle(TileView tile) : RedeployTipsStyle(tile)
{
    protected override IEnumerable<TipsInfo> Lines() =>
        [
            .. HolderLines(Detail.strOwnerName, Detail.notFormatAllianceName),
            .. RegionLines(),
            new(Separator),
            .. DefenceLines(),
            new(Separator),
            .. StratagemLines(),
            new(Separator),
            .. LandLines(withEffects: true),
        ];
}

/// <summary>The lines about a famous city, which belongs to a country until an alliance takes it.</summary>
public sealed class TipsCitySStyle(TileView tile) : RedeployTipsStyle(tile)
{
    protected override IEnumerable<TipsInfo> Lines() =>
        [
            .. HolderLines("", Build!.AllianceName, "Redeploy_Tip_ResourceDesc12"),
            .. RegionLines(),
            .. CountryLines(),
            new(Separator),
            .. DefenceLines(),
            .. WarHoursLines(),
            new(Separator),
            .. StratagemLines(),
            new(Separator),
            .. LandLines(withEffects: true),
            .. PrizeLines(Gains()),
            .. ShowHeadRank("UI_AttackFamousCityRank"),
        ];

    /// <summary>
    /// Returns the hours in which war can be declared, because there is no button for it at other times.
    /// </summary>
    IEnumerable<TipsInfo> WarHoursLines()
    {
        if (WarTime.GetNextHours(Build) is var (hours, begin))
            yield return new(ResDesc, hours, Until: begin);
    }

    IEnumerable<TipsInfo> CountryLines()
    {
        if (Tables.Get<AncientCountrySerializer>() is not { } table)
            yield break;
        var province = table.GetLandType(
            WorldMapManager.GetRegionProvinceId(WorldMapManager.GetAreaId(Build!.ServerX, Build.ServerY)),
            out var land
        );
        if (province is not { AncientID: [var first, ..] countryOf })
            yield break;
        if (
            Build.AllianceName.Length == 0
            && !land.Contains(LandType.Neutral)
            && IsModuleOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT)
        )
            yield return new(ResDesc, API.Text.GetUIString("Redeploy_Tip_ResourceDesc13", NationName(first)));
        // Continue only in land for new players, where only players of the city's own nation can attack it.
        if (
            !land.Contains(LandType.NewPlayer)
            || !IsModuleOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_NEWPLAYERPROTECT)
        )
            yield break;
        var own = API.Role.NoviceRegion.FindLast(countryOf.Contains);
        var name = NationName(own == 0 ? countryOf[^1] : own);
        yield return new(
            countryOf.Contains(API.Role.AncientID) ? ResDesc : Occupy,
            API.Text.GetSysString("sys_AttackProtectedCity", name, name)
        );
    }

    string[] Gains()
    {
        var gains = AllianceCityTexts.GetFamousCityBonus(
            WorldMapManager.GetAreaId(Build!.ServerX, Build.ServerY),
            Build.Level
        );
        return gains.Length == 0 ? [] : (API.Text.GetUIString("BuffDesTitle") + gains).Split('\n');
    }
}

/// <summary>The lines about a wonder, which only an alliance can hold.</summary>
public sealed class TipsWonder1Style(TileView tile) : RedeployTipsStyle(tile)
{
    protected override IEnumerable<TipsInfo> Lines() =>
        [
            .. HolderLines("", Build!.AllianceName),
            new(Separator),
            .. DefenceLines(),
            new(Separator),
            .. LandLines(withEffects: true),
            .. PrizeLines(Gain),
            .. ShowHeadRank("UI_AttackWonderRank"),
        ];

    /// <summary>What the wonder gives. Some wonders have a text of their own for this.</summary>
    string Gain =>
        Tables.Get<WorldAreaSerializer>()?.GetWorldAreaInfo(WorldMapManager.GetAreaId(Build!.ServerX, Build.ServerY))
            is { OccupyDesc: { Length: > 0 } own }
            ? API.Text.GetRegionString(own)
            : AllianceCityTexts.GetWonderBonus(Build!.Level);
}
