namespace Ordovan.GameLogic.Tools;

/// <summary>The protection against clicks that follow each other too quickly.</summary>
public sealed partial class ButtonCoolManager
{
    /// <summary>The time of the last accepted click, by the id of the clicked object.</summary>
    readonly Dictionary<int, float> cools = [];

    /// <summary>
    /// Returns whether to accept a click: the last accepted one must be more than <paramref name="time"/> seconds ago.
    /// </summary>
    public bool Click(SceneObject? go, float time)
    {
        if (go == null)
            return false;
        var now = GameTime.Time;
        if (cools.TryGetValue(go!.Id, out var last) && now - last <= time)
            return false;
        cools[go.Id] = now;
        return true;
    }

    /// <summary>Ends the cooldown of an object, so that its next click is accepted.</summary>
    public void Remove(SceneObject? go)
    {
        if (go is not null)
            cools.Remove(go.Id);
    }

    /// <summary>Removes all cooldowns. Buttons that are disabled at the moment stay disabled.</summary>
    public void Clear()
    {
        cools.Clear();
        ClearDisabledButtons();
    }
}
