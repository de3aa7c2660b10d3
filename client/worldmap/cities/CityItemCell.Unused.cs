namespace Ordovan.GameLogic.UI;

public sealed partial record CityItemCellData
{
    public string CityUID => City.Uid;
    public string CityName => City.Name;
    public string CityType => CityItemCell.GetKind(City);
    public int CityPosX => City.Position.x;
    public int CityPosY => City.Position.y;

    /// <summary>
    /// Whether the row shows an outpost (<see cref="CityConvertService.ExtraCity"/>) or a branch city
    /// (<see cref="CityConvertService.SubCity"/>).
    /// </summary>
    public int nCityType =>
        City.Sort == eCitySort.FuShuCity ? CityConvertService.ExtraCity : CityConvertService.SubCity;
}
