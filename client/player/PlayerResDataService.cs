/*
 * Holds a resource record of its own, apart from the one in ResourceInfoService, and sends no
 * events about it. Start queries it and Stop empties it; a window that wants to follow changes
 * registers its callback on mResRecord directly.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>What the player's land yields, for the list of it. <see cref="ResourceInfoService"/> announces the stock.</summary>
public sealed class PlayerResDataService : BaseService
{
    public ResourceRecord? mResRecord { get; set; }

    public override bool Create()
    {
        if (!base.Create()) return false;
        // Keeps a record that was already set through the public setter.
        mResRecord ??= new();
        return true;
    }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        mResRecord?.QueryData();
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        mResRecord?.Clear();
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy()) return false;
        mResRecord?.Destory();
        mResRecord = null;
        return true;
    }

    public override bool Reset() => base.Reset() && Stop() && Start(null);
}
