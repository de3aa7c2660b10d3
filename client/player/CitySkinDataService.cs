/*
 * Holds the inner city skins in a record that Create makes, Start queries, Stop empties and
 * Destroy drops. It sends no events itself: whoever wants to follow changes registers a handler on
 * the record through this service.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The looks that the player owns for the inside of his cities.</summary>
public sealed class CitySkinDataService : BaseService
{
    InnerSkinRecord? innerSkinRecord;

    /// <summary>
    /// Without a record this is a new empty list on each call, so nothing added to it is kept.
    /// </summary>
    public List<InnerSkinData> InnerSkinData => innerSkinRecord?.Data ?? [];
    public bool ContainsSkinId(int id) => InnerSkinData.Exists(skin => skin.nStyle == id);

    /// <summary>
    /// Does nothing, and gives no sign of it, before Create or after Destroy. Create makes a new
    /// record, so handlers of an earlier one have to be registered again.
    /// </summary>
    public void RegisterInnerSkinHandler(DelegateFunction<Record<InnerSkinData>, InnerSkinData> callback) => innerSkinRecord?.RegistCallback(callback);
    public void UnregisterInnerSkinHandler(DelegateFunction<Record<InnerSkinData>, InnerSkinData> callback) => innerSkinRecord?.UnRegistCallback(callback);

    public override bool Create()
    {
        if (!base.Create()) return false;
        innerSkinRecord = new();
        return true;
    }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        innerSkinRecord?.QueryData();
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        innerSkinRecord?.Clear();
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy()) return false;
        innerSkinRecord?.Destory();
        innerSkinRecord = null;
        return true;
    }

    public override bool Reset() => base.Reset() && Stop() && Start(null);
}
