/*
 * Tells whether a red point should show for a kind of task. Only taxes can be watched: registering
 * creates the watcher, the queries read its value, and unregistering or Destroy disposes of it.
 */
namespace Ordovan.GameLogic.RedPoint;

public sealed class RedPointManager
{
    TaxtionRedPoint? taxes;

    public void Init() { }
    public void Update() { }
    public void Destroy() => UnRegisterInnerCityRedPoint(RedPointType.RED_TYPE_TAXTION);

    /// <summary>False for kinds that nobody watches yet.</summary>
    public bool RegisterInnerCityRedPoint(RedPointType kind, VirtualCityObject city)
    {
        if (kind != RedPointType.RED_TYPE_TAXTION) return false;
        // Registering again keeps the existing watcher and still returns true.
        taxes ??= new();
        return true;
    }

    public bool UnRegisterInnerCityRedPoint(RedPointType kind)
    {
        // False also when taxes weren't being watched, so a second call changes nothing.
        if (kind != RedPointType.RED_TYPE_TAXTION || taxes is null) return false;
        taxes.Destroy();
        taxes = null;
        return true;
    }

    /// <summary>Whether something of this kind waits for the player.</summary>
    public bool GetRedResult(RedPointType kind) => GetRedResult(kind, out var on) && on;
    /// <returns>False when nobody watches that kind.</returns>
    public bool GetRedResult(RedPointType type, out bool result)
    {
        // The return value tells "not watched" from "watched, but nothing waits"; in both cases
        // result is false.
        var watched = type == RedPointType.RED_TYPE_TAXTION && taxes is not null;
        result = watched && taxes!.Value;
        return watched;
    }
    public int GetRedNum(RedPointType kind) => 0;
}
