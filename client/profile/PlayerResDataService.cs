namespace Ordovan.GameLogic.Service;

/// <summary>
/// The yield of the player's land for the list of holdings. Changes of the stock are announced by <see
/// cref="ResourceInfoService"/>.
/// </summary>
public sealed class PlayerResDataService : RecordService<ResourceRecord, ResourceInfo>
{
    public ResourceRecord? mResRecord => Record;
}
