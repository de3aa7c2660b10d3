namespace Ordovan.GameLogic.Service;

/// <summary>The player's stock of food, wood, metal and stone.</summary>
public sealed class ResourceInfoService : BaseService
{
    ResourceRecord? record;

    public long Crop => Src(ResType.RESOURCE_TYPE_CROP);
    public long Wood => Src(ResType.RESOURCE_TYPE_WOOD);
    public long Metal => Src(ResType.RESOURCE_TYPE_METAL);
    public long Stone => Src(ResType.RESOURCE_TYPE_STONE);
    public List<ResourceInfo> ResourceList => record?.Data ?? [];

    public ResourceInfo? GetResource(ResType resType) => record?.Data.Find(row => row.sType == resType);
    public long Src(ResType resType) => resType is >= ResType.RESOURCE_TYPE_CROP and <= ResType.RESOURCE_TYPE_STONE ? GetResource(resType)?.lNum ?? 0 : 0;

    public override bool Create()
    {
        if (!base.Create()) return false;
        record = new();
        return true;
    }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        record?.RegistCallback(OnChange);
        record?.QueryData();
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        record?.UnRegistCallback(OnChange);
        record?.Clear();
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy()) return false;
        record?.Destory();
        record = null;
        return true;
    }

    public override bool Reset() => base.Reset() && Stop() && Start(null);

    static void OnChange(RecordMode mode, Record<ResourceInfo> rows, ResourceInfo? item, int row)
    {
        if (mode is RecordMode.ADD or RecordMode.UPDATE) API.Event.Send(EventDefine.ResourceRecord_Change, VarStores.Of(item));
    }
}
