namespace Ordovan.GameLogic.Service;

/// <summary>
/// Not in use. The player's stock and yield of resources, which <see cref="ResourceInfoService"/> has as well.
/// </summary>
public sealed class PlayerResDataService : RecordService<ResourceRecord, ResourceInfo>
{
    public ResourceRecord? mResRecord => Record;
}
