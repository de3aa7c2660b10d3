namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The last known value of one of the player's properties. The constructor adds it to <c>handlers</c>, whose entries
/// are updated before listeners are notified of a change.
/// </summary>
public abstract class Property
{
    readonly string key;
    protected GameSceneObj? mRoleObj { get; }

    protected Property(GameSceneObj? roleObj, string name, Dictionary<string, Property>? handlers)
    {
        mRoleObj = roleObj;
        key = name;
        handlers?.Add(name, this);
        Update();
    }

    public string Key => key;

    /// <summary>Reads the current value. The old value stays if the server doesn't send this property.</summary>
    public abstract void Update();
}

/// <summary>A property that is sent as a plain text, such as an id.</summary>
public sealed class PropertyString(GameSceneObj? roleObj, string name, Dictionary<string, Property>? handlers)
    : Property(roleObj, name, handlers)
{
    string mValue = "";

    public string value => mValue;

    public override void Update() => mRoleObj?.QueryPropString(Key, ref mValue);
}

/// <summary>A property that is sent as a wide text, such as a name.</summary>
public sealed class PropertyStringW(GameSceneObj? roleObj, string name, Dictionary<string, Property>? handlers)
    : Property(roleObj, name, handlers)
{
    string mValue = "";

    public string value => mValue;

    public override void Update() => mRoleObj?.QueryPropStringW(Key, ref mValue);
}
