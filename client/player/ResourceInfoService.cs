/*
 * Keeps the player's stock in a record and offers it by name, by kind or as a list. The record is
 * made in Create, filled in Start, emptied in Stop and dropped in Destroy. Between Start and Stop,
 * added and updated rows are sent on as ResourceRecord_Change events.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The player's stock of food, wood, metal and stone.</summary>
public sealed class ResourceInfoService : BaseService
{
    ResourceRecord? mResourceRecord;

    public long Crop => mResourceRecord?.Crop ?? 0;
    public long Wood => mResourceRecord?.Wood ?? 0;
    public long Metal => mResourceRecord?.Metal ?? 0;
    public long Stone => mResourceRecord?.Stone ?? 0;
    public List<ResourceInfo> ResourceList => mResourceRecord?.Data ?? [];

    /// <summary>
    /// Null when there is no record or no row of that kind; Src gives a plain number instead.
    /// </summary>
    public ResourceInfo? GetResource(ResType resType) => mResourceRecord?.Data.Find(row => row.sType == resType);

    /// <summary>
    /// Kinds other than these four give 0, which looks the same as an empty stock.
    /// </summary>
    public long Src(ResType resType) => resType switch
    {
        ResType.RESOURCE_TYPE_CROP => Crop,
        ResType.RESOURCE_TYPE_WOOD => Wood,
        ResType.RESOURCE_TYPE_METAL => Metal,
        ResType.RESOURCE_TYPE_STONE => Stone,
        _ => 0,
    };

    public override bool Create()
    {
        if (!base.Create()) return false;
        mResourceRecord = new();
        return true;
    }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        mResourceRecord?.RegistCallback(OnResourceRecordChange);
        mResourceRecord?.QueryData();
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        // Unregistered before Clear, so that emptying the record doesn't reach the callback.
        mResourceRecord?.UnRegistCallback(OnResourceRecordChange);
        mResourceRecord?.Clear();
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy()) return false;
        mResourceRecord?.Destory();
        mResourceRecord = null;
        return true;
    }

    /// <summary>
    /// Start runs only if both earlier steps succeeded, and it gets no arguments.
    /// </summary>
    public override bool Reset() => base.Reset() && Stop() && Start(null);

    static void OnResourceRecordChange(RecordMode mode, Record<ResourceInfo> record, ResourceInfo? item, int row)
    {
        // The event carries the changed row; removals send nothing.
        if (mode is RecordMode.ADD or RecordMode.UPDATE) API.Event.Send(EventDefine.ResourceRecord_Change, VarStores.Of(item));
    }
}
