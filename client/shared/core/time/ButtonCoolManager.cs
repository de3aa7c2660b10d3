namespace Ordovan.GameLogic.Tools;

/// <summary>Returns whether a button can be enabled again after its cooldown.</summary>
public delegate bool GetBtnInteractStateDel();

/// <summary>The protection against clicks that follow each other too quickly.</summary>
public sealed partial class ButtonCoolManager
{
    /// <summary>The time of the last accepted click, by the id of the clicked object.</summary>
    readonly Dictionary<int, float> cools = [];

    // Buttons that are disabled until a certain time. There are none at the moment, because nothing calls
    // SetCoolDownTime.
    readonly Dictionary<Button, float> coolBtns = [];
    readonly Dictionary<Button, GetBtnInteractStateDel?> coolBtnFuns = [];
    readonly List<Button> removeBtnList = [];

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

    /// <summary>Enables the buttons whose cooldown has ended. Called once per frame.</summary>
    public void Update()
    {
        if (coolBtns.Count == 0)
            return;
        var now = GameTime.Time;
        foreach (var (btn, end) in coolBtns)
        {
            if (end >= now)
                continue;
            if (btn != null)
                btn.Interactable = coolBtnFuns[btn]?.Invoke() ?? true;
            removeBtnList.Add(btn!);
        }
        foreach (var btn in removeBtnList)
        {
            coolBtns.Remove(btn);
            coolBtnFuns.Remove(btn);
        }
        removeBtnList.Clear();
    }

    /// <summary>Removes all cooldowns. Buttons that are disabled at the moment stay disabled.</summary>
    public void Clear()
    {
        cools.Clear();
        coolBtns.Clear();
        coolBtnFuns.Clear();
        removeBtnList.Clear();
    }
}
