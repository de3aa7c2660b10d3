namespace Ordovan.GameLogic.Service;

/// <summary>What the player's land yields, for the list of it. <see cref="ResourceInfoService"/> announces the stock.</summary>
public sealed class PlayerResDataService : RecordService<ResourceRecord, ResourceInfo>
{
    public ResourceRecord? mResRecord => Kept;
}
