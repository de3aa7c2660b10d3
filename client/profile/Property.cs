namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The last known value of one property of the player. It enters itself in the table of those that are refreshed before others
/// hear of a change.
/// </summary>
public abstract class Property
{
    readonly string key;
    protected GameSceneObj? mRoleObj { get; }

    protected Property(GameSceneObj? roleObj, string name, Dictionary<string, Property>? handlers)
    {
        (mRoleObj, key) = (roleObj, name);
        handlers?.Add(name, this);
        Update();
    }

    public string Key => key;
    /// <summary>Keeps what it has while the server does not send the property.</summary>
    public abstract void Update();
}

public sealed class PropertyString(GameSceneObj? roleObj, string name, Dictionary<string, Property>? handlers) : Property(roleObj, name, handlers)
{
    string mValue = "";

    public string value => mValue;
    public override void Update() => mRoleObj?.QueryPropString(Key, ref mValue);
}

public sealed class PropertyStringW(GameSceneObj? roleObj, string name, Dictionary<string, Property>? handlers) : Property(roleObj, name, handlers)
{
    string mValue = "";

    public string value => mValue;
    public override void Update() => mRoleObj?.QueryPropStringW(Key, ref mValue);
}
