/*
 * Builds the tip lines for land and open water. Each style overrides CreateLines and returns its
 * lines in display order, the two land styles by joining what helpers of RedeployTipsStyle
 * produce, with Separator entries between the groups. Both land styles look up the tile's row
 * through GetField and share the free-land text and LandGain, but only TipsBlockStyle shows the
 * yield in numbers. The water style needs nothing but the terrain type.
 */
using static Ordovan.GameLogic.UI.RedeployTipsStyle.TipsInfoType;

namespace Ordovan.GameLogic.UI;

/// <summary>The lines about a field or wild land.</summary>
public sealed class TipsBlockStyle(ClickedPlace place) : RedeployTipsStyle(place)
{
    /// <summary>The first number for land that yields something other than resources.</summary>
    const int FirstSpecialLand = 9;

    /// <summary>An exception among these numbers: land that would yield a resource. The map has none.</summary>
    const int LaterResourceLand = 15;

    internal const string FreeLandKey = "Redeploy_Tip_ResourceDesc6"; // "Free land"

    protected override IEnumerable<TipsInfo> CreateLines() =>
        [
            .. CreateHolderLines(Detail.Holder, Detail.Alliance, FreeLandKey),
            .. CreateKindLines(),
            .. CreateOutputLines(),
            new(Separator),
            .. CreateDefenceLines(),
            new(Separator),
            .. CreateLandLines(withEffects: false),
        ];

    IEnumerable<TipsInfo> CreateOutputLines()
    {
        // As && binds tighter than ||, a tile without a row gives no line, and neither does
        // ordinary land without a yield. Special land goes on even at zero, because its text comes
        // from the row alone: type 3 with yield 0 stops here, type 9 does not.
        if (GetField(Place.Tile) is not { } field || Detail.Yield <= 0 && field.ResType < FirstSpecialLand)
            yield break;
        if (field.ResType is >= FirstSpecialLand and not LaterResourceLand)
            yield return new(Occupy, LandGain.GetText(field));
        else if (Detail.ExtraYield < 1)
            yield return new(GetTipsTypeByRes(field.OutputType), API.Text.GetUIString("UIRedeploy6", Detail.Yield));
        else
            yield return new(
                GetTipsTypeByRes(field.OutputType),
                API.Text.GetUIString("UIRedeploy18", Detail.Yield, Detail.ExtraYield)
            );
    }

    /// <summary>
    /// Any number not listed here falls through to the crop line, so a further resource needs its
    /// own case.
    /// </summary>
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
public sealed class TipsOceanStyle(ClickedPlace place) : RedeployTipsStyle(place)
{
    protected override IEnumerable<TipsInfo> CreateLines()
    {
        // Terrain other than a river or lake is named as deep sea.
        var water = Place.Tile.GetTerrainType() switch
        {
            LayerSetting.TypeEnum.River => "River",
            LayerSetting.TypeEnum.Lake => "Lake",
            _ => "DepthSea",
        };
        // "Nobody can settle here."
        return [new(ResDesc, API.Text.GetUIString("Redeploy_Tip_ResourceDesc3", API.Text.GetUIString(water)))];
    }
}

/// <summary>The lines about land that only alliances can hold.</summary>
public sealed class TipsAllianceGoldStyle(ClickedPlace place) : RedeployTipsStyle(place)
{
    protected override IEnumerable<TipsInfo> CreateLines() =>
        [
            .. CreateHolderLines(player: "", Place.Info?.AllianceName ?? "", TipsBlockStyle.FreeLandKey),
            .. CreateKindLines(),
            new(Separator),
            .. CreateDefenceLines(),
            new(Separator),
            .. CreateLandLines(withEffects: true),
            .. CreateGainLines(GetGain()),
        ];

    string GetGain()
    {
        // The effect of OccupyBuff comes first, under a title; if its text is empty, the text from
        // LandGain is used without that title.
        if (GetField(Place.Tile) is not { } land)
            return "";
        var effect = GetEffect(land.OccupyBuff);
        return effect.Length > 0 ? API.Text.GetUIString("BuffDesTitle") + effect : LandGain.GetText(land);
    }
}
