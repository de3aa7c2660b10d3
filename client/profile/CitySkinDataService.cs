namespace Ordovan.GameLogic.Service;

/// <summary>Not in use. The looks that the player owns for the inside of their cities.</summary>
public sealed partial class CitySkinDataService : RecordService<InnerSkinRecord, InnerSkinData>
{
    public List<InnerSkinData> InnerSkinData => Rows;
}
