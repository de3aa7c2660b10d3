using static Ordovan.GameLogic.UI.RedeployTipsStyle.TipsInfoType;

namespace Ordovan.GameLogic.UI;

/// <summary>The lines about a field or wild land.</summary>
public sealed class TipsBlockStyle(TileView tile) : RedeployTipsStyle(tile)
{
    /// <summary>The first kind of land that yields something other than resources.</summary>
    const int FirstSpecial = 9;

    /// <summary>The only kind of land after the first special one that yields resources again.</summary>
    const int LateResource = 15;

    internal const string Free = "Redeploy_Tip_ResourceDesc6";

    protected override IEnumerable<TipsInfo> Lines() =>
        [
            .. HolderLines(Detail.strOwnerName, Detail.notFormatAllianceName, Free),
            .. KindLines(),
            .. OutputLines(),
            new(Separator),
            .. DefenceLines(),
            new(Separator),
            .. LandLines(withEffects: false),
        ];

    IEnumerable<TipsInfo> OutputLines()
    {
        if (FieldOf(Shown.Tile) is not { } field || Detail.nOutput <= 0 && field.ResType < FirstSpecial)
            yield break;
        if (field.ResType is >= FirstSpecial and not LateResource)
            yield return new(Occupy, LandGain.Of(field));
        else if (Detail.nPlayerBonus < 1)
            yield return new(GetTipsTypeByRes(field.OutputType), API.Text.GetUIString("UIRedeploy6", Detail.nOutput));
        else
            yield return new(
                GetTipsTypeByRes(field.OutputType),
                API.Text.GetUIString("UIRedeploy18", Detail.nOutput, Detail.nPlayerBonus)
            );
    }

    static TipsInfoType GetTipsTypeByRes(int resType) =>
        (ResType)resType switch
        {
            ResType.RESOURCE_TYPE_WOOD => Wood,
            ResType.RESOURCE_TYPE_METAL => Metal,
            ResType.RESOURCE_TYPE_STONE => Stone,
            _ => Crop,
        };
}

/// <summary>The lines about open water.</summary>
public sealed class TipsOceanStyle(TileView tile) : RedeployTipsStyle(tile)
{
    protected override IEnumerable<TipsInfo> Lines()
    {
        var water = Shown.Tile.GetTerrainType() switch
        {
            LayerSetting.TypeEnum.River => "River",
            LayerSetting.TypeEnum.Lake => "Lake",
            _ => "DepthSea",
        };
        return [new(ResDesc, API.Text.GetUIString("Redeploy_Tip_ResourceDesc3", API.Text.GetUIString(water)))];
    }
}

/// <summary>The lines about land that only alliances can hold.</summary>
public sealed class TipsAllianceGoldStyle(TileView tile) : RedeployTipsStyle(tile)
{
    protected override IEnumerable<TipsInfo> Lines() =>
        [
            .. HolderLines("", Shown.Info?.AllianceName ?? "", TipsBlockStyle.Free),
            .. KindLines(),
            new(Separator),
            .. DefenceLines(),
            new(Separator),
            .. LandLines(withEffects: true),
            .. PrizeLines(Gain()),
        ];

    string Gain()
    {
        if (FieldOf(Shown.Tile) is not { } land)
            return "";
        var effect = EffectOf(land.OccupyBuff);
        return effect.Length > 0 ? API.Text.GetUIString("BuffDesTitle") + effect : LandGain.Of(land);
    }
}
