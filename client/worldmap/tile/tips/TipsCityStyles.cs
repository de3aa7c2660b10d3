using static Ordovan.GameLogic.UI.RedeployTipsStyle.TipsInfoType;

namespace Ordovan.GameLogic.UI;

/// <summary>Where players live, and the towns that wait for them.</summary>
public sealed class TipsCityCStyle(TileView tile) : RedeployTipsStyle(tile)
{
    protected override IEnumerable<TipsInfo> Lines() =>
    [
        .. Holder(Detail.strOwnerName, Detail.notFormatAllianceName), .. Region(), new(Separator),
        .. Defence(), new(Separator),
        .. Stratagems(), new(Separator),
        .. Land(withEffects: true),
    ];
}

/// <summary>A famous city. It belongs to an alliance, and to a country before.</summary>
public sealed class TipsCitySStyle(TileView tile) : RedeployTipsStyle(tile)
{
    protected override IEnumerable<TipsInfo> Lines() =>
    [
        .. Holder("", Build!.AllianceName, "Redeploy_Tip_ResourceDesc12"), .. Region(), .. Country(), new(Separator),
        .. Defence(), .. HoursOfWar(), new(Separator),
        .. Stratagems(), new(Separator),
        .. Land(withEffects: true), .. Prize(Gains()), .. ShowHeadRank("UI_AttackFamousCityRank"),
    ];

    /// <summary>Outside them no button tells that war can be declared.</summary>
    IEnumerable<TipsInfo> HoursOfWar()
    {
        if (WarTime.Awaited(Build) is var (hours, begin)) yield return new(ResDesc, hours, Until: begin);
    }

    IEnumerable<TipsInfo> Country()
    {
        if (API.Serial.GetXmlSerializer<AncientCountrySerializer>() is not { } table) yield break;
        var province = table.GetLandType(WorldMapManager.GetRegionProvinceId(WorldMapManager.GetAreaId(Build!.ServerX, Build.ServerY)), out var land);
        if (province is not { AncientID: [var first, ..] countryOf }) yield break;
        if (Build.AllianceName.Length == 0 && !land.Contains(LandType.Neutral) && Open(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT))
            yield return new(ResDesc, API.Text.GetUIString("Redeploy_Tip_ResourceDesc13", Nation(first)));
        // Only the newcomers of its own country may attack it.
        if (!land.Contains(LandType.NewPlayer) || !Open(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_NEWPLAYERPROTECT)) yield break;
        var own = API.Role.NoviceRegion.FindLast(countryOf.Contains);
        var name = Nation(own == 0 ? countryOf[^1] : own);
        yield return new(countryOf.Contains(API.Role.AncientID) ? ResDesc : Occupy, API.Text.GetSysString("sys_AttackProtectedCity", name, name));
    }

    string[] Gains()
    {
        var gains = AllianceCityTexts.FamousCityBonus(WorldMapManager.GetAreaId(Build!.ServerX, Build.ServerY), Build.Level);
        return gains.Length == 0 ? [] : (API.Text.GetUIString("BuffDesTitle") + gains).Split('\n');
    }
}

public sealed class TipsWonder1Style(TileView tile) : RedeployTipsStyle(tile)
{
    protected override IEnumerable<TipsInfo> Lines() =>
    [
        .. Holder("", Build!.AllianceName), new(Separator),
        .. Defence(), new(Separator),
        .. Land(withEffects: true), .. Prize(Gain), .. ShowHeadRank("UI_AttackWonderRank"),
    ];

    /// <summary>In the wonder's own words, if it has some.</summary>
    string Gain =>
        API.Serial.GetSerializer<WorldAreaSerializer>()?.GetWorldAreaInfo(WorldMapManager.GetAreaId(Build!.ServerX, Build.ServerY))
            is { OccupyDesc: { Length: > 0 } own }
            ? API.Text.GetRegionString(own) : AllianceCityTexts.WonderBonus(Build!.Level);
}
