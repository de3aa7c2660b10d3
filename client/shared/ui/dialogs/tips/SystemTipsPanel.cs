namespace Ordovan.GameLogic.UI;

/// <summary>Short lines in the middle of the screen, three at most, the newest at the bottom. What is celebrated or asked there stays readable.</summary>
[Layout("SystemTipsPanel")]
public sealed class SystemTipsPanel() : IPanel("SystemTipsPanel")
{
    /// <summary>A line has gone.</summary>
    public const int CANPLAYNEXT = 1001;

    const float Apart = 0.1f, ToLowerEdge = 376, ToLowerBar = 308;

    [Child("Lines")] CanvasRect mStack = null!;
    [Child("Lines/TextBg{0}", From = 0, To = 3)] SystemTextItem[] mLines = [];
    readonly List<SystemBaseItem> mNoneUseList = [], mUseList = [];

    Vector2 middle;

    public int PlayingCount => mUseList.Count;

    /// <summary>Not while the last line has only just begun.</summary>
    public bool CanPlay => mUseList.Count == 0 || !(mUseList[^1] is { state: SystemBaseItem.State.Moving, RunTimer: < Apart });

    public override void OnStart()
    {
        mNoneUseList.Clear();
        mNoneUseList.AddRange(mLines);
        foreach (var line in mLines) line.Sleep();
        middle = mStack.AnchoredPosition;
        base.OnStart();
    }

    /// <summary>While lines stand. The card of a place on the map has its buttons in their way, too.</summary>
    public void Place()
    {
        if (mUseList.Count == 0) return;
        var lower = API.UIService.IsTurnTaken ? ToLowerEdge : API.UIService.StateRunning<RedeployPanelService>() ? ToLowerBar : 0;
        mStack.AnchoredPosition = middle with { Y = middle.Y - lower };
    }

    public bool Exist(string content, SystemType type) => mUseList.Exists(line => line.GetSystemType() == type && line.Content == content);

    /// <returns>False when no such line stands.</returns>
    public bool Renew(string content, SystemType type)
    {
        var line = mUseList.Find(line => line.GetSystemType() == type && line.Content == content);
        line?.Renew();
        return line is not null;
    }

    /// <returns>False when no line of this type is free.</returns>
    public bool Play(SystemType type, string text)
    {
        if (mNoneUseList.Find(idle => idle.GetSystemType() == type) is not { } line) return false;
        mNoneUseList.Remove(line);
        mUseList.Add(line);
        Place();
        var content = VarStore.CreateVarStore();
        content.AddString(text);
        line.Init(content);
        line.OnFinish = OnFinish;
        // From the last to the first: the oldest may go on the way.
        for (var i = mUseList.Count - 1; i >= 0; i--) mUseList[i].Index++;
        return true;
    }

    void OnFinish(VarStore varStore)
    {
        if (varStore.GetInt(0) == (int)SystemBaseItem.State.End && varStore.GetObject(1) is SystemBaseItem line && mUseList.Remove(line))
            mNoneUseList.Add(line);
        Raise(CANPLAYNEXT);
    }
}
