using static Ordovan.GameLogic.UI.RedeployTipsStyle.TipsInfoType;

namespace Ordovan.GameLogic.UI;

/// <summary>The lines about a bridge.</summary>
public sealed class TipsBridgeStyle(ClickedPlace place) : TipsCrossingStyle(place, "BridgeDesc");

/// <summary>The lines about a port.</summary>
public sealed class TipsPortStyle(ClickedPlace place) : TipsCrossingStyle(place, "PortDesc");

/// <summary>The lines about a bridge or a port.</summary>
public abstract class TipsCrossingStyle(ClickedPlace place, string descriptionKey) : RedeployTipsStyle(place)
{
    protected override IEnumerable<TipsInfo> CreateLines() =>
        [
            .. CreateHolderLines(Detail.Holder, Detail.Alliance),
            new(Separator),
            .. CreateDefenceLines(),
            .. CreateGainLines(API.Text.GetUIString(descriptionKey)),
        ];
}

/// <summary>
/// The lines about a building of an alliance. A table decides which of them are shown for each kind of building.
/// </summary>
public sealed class TipsAllianceBuildStyle(ClickedPlace place) : RedeployTipsStyle(place)
{
    protected override IEnumerable<TipsInfo> CreateLines()
    {
        var cityType = (int)Build!.CityType;
        var visibility = Tables.Get<DTipsStyleConfSer>()?.GetByCityType(cityType);
        return
        [
            .. CreateHolderLines(player: "", Build.AllianceName),
            new(Separator),
            .. visibility is null or { ShowDefend: TableFlag.Yes } ? CreateDefenceLines() : [],
            .. visibility is null or { ShowDesc: TableFlag.Yes }
            && Tables.Get<DAllianceBuildSer>()?.GetByType(cityType) is { } row
                ? CreateGainLines(API.Text.GetUIString(row.Desc))
                : [],
            .. visibility is { ShowTileBuff: TableFlag.Yes } ? CreateEffectLines() : [],
        ];
    }

    /// <summary>Returns the lines about the effect that is active on a war fort or a beacon, if there is one.</summary>
    IEnumerable<TipsInfo> CreateEffectLines()
    {
        if (API.DataService.Running<TileBuffDataSvr>()?.GetBuff(Build!.ServerX, Build.ServerY) is not { } buff)
            yield break;
        var effect = WarEffect.Of(Build!.CityType).FirstOrDefault(effect => effect.EffectID == buff.effectID);
        // The building's cooldown lasts longer than its effect, so check whether the effect has ended.
        var end = buff.beginTime + Tolerant.Int(effect?.EffectTime);
        if (effect is null || end <= GameTime.GetServerTimestamp)
            yield break;
        yield return new(Separator);
        yield return new(ResDesc, API.Text.GetUIString("UIRedeploy68")); // "Active now:"
        yield return new(ResDesc, API.Text.GetUIString(effect.Desc, effect.Params));
        yield return new(DefendersRefresh, Standby: API.Text.GetUIString("RedeployTips_EffectEnds"), Until: end);
    }
}

/// <summary>The lines about a trade house, which nobody can hold or attack.</summary>
public sealed class TipsTradeHouseStyle(ClickedPlace place) : RedeployTipsStyle(place)
{
    protected override IEnumerable<TipsInfo> CreateLines() => CreateGainLines(API.Text.GetUIString("TradeHouse_Des"));
}

/// <summary>The lines about a player's building outside of their cities.</summary>
public sealed class TipsPersonalBuildStyle(ClickedPlace place) : RedeployTipsStyle(place)
{
    protected override IEnumerable<TipsInfo> CreateLines() =>
        [
            .. CreateHolderLines(Build!.PlayerName, Build.AllianceName),
            new(Separator),
            .. CreateDefenceLines(),
            new(Separator),
            .. GetEffectData().Select(static text => new TipsInfo(Occupy, text)),
        ];

    IEnumerable<string> GetEffectData()
    {
        if (Tables.Get<DPersonalBuildInfoSer>()?.GetBuildConfig((int)Build!.CityType) is not { } row)
            yield break;
        var level = row.GetLvInfo(Build!.Level);
        if (level is not null && API.Buff.GetEffectTypeInfo(level.EffectBuff) is { } effect)
            yield return API.Text.GetBuffString(effect.Des);
        yield return level is { ResInc: > 0, ResType: not 0 }
            ? API.Text.GetUIString(
                "HeroCardInfoPanel_PropAdd",
                API.Text.GetUIString($"UIResType{level.ResType}"),
                Wording.Hourly(level.ResInc)
            )
            : API.Text.GetUIString(row.BuildingDesc);
    }
}
