using static Ordovan.GameLogic.UI.RedeployTipsStyle.TipsInfoType;

namespace Ordovan.GameLogic.UI;

/// <summary>The lines about a city, town or island that a player holds or can take.</summary>
public sealed class TipsCityCStyle(ClickedPlace place) : RedeployTipsStyle(place)
{
    protected override IEnumerable<TipsInfo> CreateLines() =>
        [
            .. CreateHolderLines(Detail.Holder, Detail.Alliance),
            .. CreateRegionLines(),
            new(Separator),
            .. CreateDefenceLines(),
            new(Separator),
            .. CreateStratagemLines(),
            new(Separator),
            .. CreateLandLines(withEffects: true),
        ];
}

/// <summary>The lines about a famous city, which only an alliance can hold.</summary>
public sealed class TipsCitySStyle(ClickedPlace place) : RedeployTipsStyle(place)
{
    protected override IEnumerable<TipsInfo> CreateLines() =>
        [
            .. CreateHolderLines(player: "", Build!.AllianceName, "Redeploy_Tip_ResourceDesc12"), // "No alliance"
            .. CreateRegionLines(),
            .. CreateCountryLines(),
            new(Separator),
            .. CreateDefenceLines(),
            .. CreateWarHoursLines(),
            new(Separator),
            .. CreateStratagemLines(),
            new(Separator),
            .. CreateLandLines(withEffects: true),
            .. CreateGainLines(GetGains()),
            .. ShowHeadRank("UI_AttackFamousCityRank"),
        ];

    /// <summary>
    /// Returns the hours in which war can be declared, because there is no button for it at other times.
    /// </summary>
    IEnumerable<TipsInfo> CreateWarHoursLines()
    {
        if (WarDeclaration.GetNextHours(Build) is var (hours, begin))
            yield return new(ResDesc, hours, Until: begin);
    }

    IEnumerable<TipsInfo> CreateCountryLines()
    {
        if (Tables.Get<AncientCountrySerializer>() is not { } table)
            yield break;
        var province = table.GetLandType(WorldMapManager.ProvinceAt(Build!.ServerX, Build.ServerY), out var land);
        if (province is not { AncientID: [var firstNation, ..] nations })
            yield break;
        if (
            Build.AllianceName.Length == 0
            && !land.Contains(LandType.Neutral)
            && IsModuleOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT)
        )
            // "Country: {0}"
            yield return new(ResDesc, API.Text.GetUIString("Redeploy_Tip_ResourceDesc13", GetNationName(firstNation)));
        // Continue only in land for new players, where only players of the city's own nation can attack it.
        if (
            !land.Contains(LandType.NewPlayer)
            || !IsModuleOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_NEWPLAYERPROTECT)
        )
            yield break;
        var ownNation = API.Role.NoviceRegion.FindLast(nations.Contains);
        var name = GetNationName(ownNation == 0 ? nations[^1] : ownNation);
        yield return new(
            nations.Contains(API.Role.AncientID) ? ResDesc : Occupy,
            API.Text.GetSysString("sys_AttackProtectedCity", name, name)
        );
    }

    string[] GetGains()
    {
        var gains = AllianceCityTexts.GetFamousCityBonus(
            WorldMapManager.GetAreaId(Build!.ServerX, Build.ServerY),
            Build.Level
        );
        return gains.Length == 0 ? [] : (API.Text.GetUIString("BuffDesTitle") + gains).Split('\n');
    }
}

/// <summary>The lines about a wonder, which only an alliance can hold.</summary>
public sealed class TipsWonder1Style(ClickedPlace place) : RedeployTipsStyle(place)
{
    protected override IEnumerable<TipsInfo> CreateLines() =>
        [
            .. CreateHolderLines(player: "", Build!.AllianceName),
            new(Separator),
            .. CreateDefenceLines(),
            new(Separator),
            .. CreateLandLines(withEffects: true),
            .. CreateGainLines(GainText),
            .. ShowHeadRank("UI_AttackWonderRank"),
        ];

    /// <summary>The text about the benefits of the wonder. Some wonders have one of their own.</summary>
    string GainText =>
        Tables.Get<WorldAreaSerializer>()?.GetWorldAreaInfo(WorldMapManager.GetAreaId(Build!.ServerX, Build.ServerY))
            is { OccupyDesc: { Length: > 0 } description }
            ? API.Text.GetRegionString(description)
            : AllianceCityTexts.GetWonderBonus(Build!.Level);
}
