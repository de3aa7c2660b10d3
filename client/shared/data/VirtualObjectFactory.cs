namespace Ordovan.GameLogic.Net;

/// <summary>The factory for virtual objects, by the server's name for their type.</summary>
public sealed class VirtualObjectFactory
{
    public const string CityNpc = FollowedObjects.City;

    readonly Dictionary<string, Func<string, VirtualObject>> mObjectTypes = new()
    {
        [CityNpc] = uid => new VirtualCityObject(uid),
    };

    /// <summary>Returns a new object, or null if the client doesn't know this type.</summary>
    public VirtualObject? Create(string strType, string strUID) =>
        mObjectTypes.GetValueOrDefault(strType)?.Invoke(strUID);
}
