namespace Ordovan.GameLogic.Service;

/// <summary>The player's stock of food, wood, metal and stone.</summary>
public sealed class ResourceInfoService : RecordService<ResourceRecord, ResourceInfo>
{
    public long Crop => Record.Crop;
    public long Wood => Record.Wood;
    public long Metal => Record.Metal;
    public long Stone => Record.Stone;
    public List<ResourceInfo> ResourceList => Rows;

    public ResourceInfo? GetResource(ResType resType) => Rows.Find(row => row.sType == resType);

    /// <summary>Returns the player's stock of food, wood, metal or stone, or 0 for anything else.</summary>
    public long Src(ResType resType) =>
        resType switch
        {
            ResType.RESOURCE_TYPE_CROP => Crop,
            ResType.RESOURCE_TYPE_WOOD => Wood,
            ResType.RESOURCE_TYPE_METAL => Metal,
            ResType.RESOURCE_TYPE_STONE => Stone,
            _ => 0,
        };

    protected override void OnChange(RecordMode mode, ResourceInfo? item)
    {
        if (mode is RecordMode.ADD or RecordMode.UPDATE)
            API.Event.Send(EventDefine.ResourceRecord_Change, VarStores.Of(item));
    }
}
