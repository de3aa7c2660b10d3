/*
 * Copies rank, name and map colour from the record passed to SetData into the row's widgets.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A nation in the ranking beside the world's map.</summary>
[Layout("WorldMapRankCell")]
public sealed class WorldMapRankCell : ScrollCellBase
{
    [Child("Contry/imgColor")]
    CImage imageColor = null!;

    [Child("Contry/imgColor/txtNum")]
    CText textNum = null!;

    [Child("Contry/txtAllianceName")]
    CText txtAllianceName = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        // For null or another type, the texts and colour set earlier stay.
        if (value is not AllianceRankInfoBase country)
            return;
        textNum.text = country.nRankID.ToString();
        txtAllianceName.text = country.strName;
        // White if the colour number is negative or no AllianceService runs; otherwise A = 1
        // replaces the map colour's own alpha.
        imageColor.Color =
            country.nColor >= 0 && API.DataService.Running<AllianceService>() is { } alliances
                ? alliances.GetColourOnMap(country.strName, country.nColor) with
                {
                    A = 1,
                }
                : Colors.White;
    }
}
