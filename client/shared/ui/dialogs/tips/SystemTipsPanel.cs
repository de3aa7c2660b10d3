namespace Ordovan.GameLogic.UI;

/// <summary>
/// Up to three short lines in the middle of the screen, the newest at the bottom. They move down while a dialog needs
/// that place.
/// </summary>
[Layout("SystemTipsPanel")]
public sealed class SystemTipsPanel : IPanel
{
    /// <summary>Sent when a line has disappeared.</summary>
    public const int CANPLAYNEXT = 1001;

    const float MinGapSeconds = 0.1f;
    const float OffsetBelowDialogs = 376;
    const float OffsetBelowTileCard = 308;

    [Child("Lines")]
    CanvasRect mStack = null!;

    /// <summary>One line more than can be shown, because a new line appears before it pushes out the oldest.</summary>
    [Child("Lines/TextBg{0}", From = 0, To = 3)]
    SystemTextItem[] mLines = [];
    readonly List<SystemBaseItem> mNoneUseList = [];
    readonly List<SystemBaseItem> mUseList = [];

    Vector2 usualPosition;

    /// <summary>The number of lines on the screen.</summary>
    public int PlayingCount => mUseList.Count;

    /// <summary>Whether the next line can start. A moment must have passed since the previous one.</summary>
    public bool CanPlay =>
        mUseList.Count == 0 || mUseList[^1] is not { state: SystemBaseItem.State.Moving, RunTimer: < MinGapSeconds };

    public override void OnStart()
    {
        mNoneUseList.Clear();
        mNoneUseList.AddRange(mLines);
        foreach (var line in mLines)
            line.Sleep();
        usualPosition = mStack.AnchoredPosition;
        base.OnStart();
    }

    /// <summary>
    /// Positions the lines. They move down when a dialog shows in the middle, or when they would cover the buttons of a
    /// tile's card on the map.
    /// </summary>
    public void PositionLines()
    {
        if (mUseList.Count == 0)
            return;
        var offset = 0f;
        if (API.UIService.IsTurnTaken)
            offset = OffsetBelowDialogs;
        else if (API.UIService.StateRunning<RedeployPanelService>())
            offset = OffsetBelowTileCard;
        mStack.AnchoredPosition = usualPosition with { Y = usualPosition.Y - offset };
    }

    /// <summary>Returns whether a line already shows this text.</summary>
    public bool Exist(string content, SystemType type) =>
        mUseList.Exists(line => line.GetSystemType() == type && line.Content == content);

    /// <summary>Restarts the display time of a line that already shows this text.</summary>
    /// <returns>False when no such line is shown.</returns>
    public bool Renew(string content, SystemType type)
    {
        var line = mUseList.Find(line => line.GetSystemType() == type && line.Content == content);
        line?.Renew();
        return line is not null;
    }

    /// <summary>Shows a new line.</summary>
    /// <returns>False when all lines of this type are in use.</returns>
    public bool Play(SystemType type, string text)
    {
        if (mNoneUseList.Find(idle => idle.GetSystemType() == type) is not { } line)
            return false;
        mNoneUseList.Remove(line);
        mUseList.Add(line);
        PositionLines();
        var content = VarStore.CreateVarStore();
        content.AddString(text);
        line.Init(content);
        line.OnFinish = OnFinish;
        // Go backwards, because the oldest line may be removed from the list on the way.
        for (var i = mUseList.Count - 1; i >= 0; i--)
            mUseList[i].Index++;
        return true;
    }

    void OnFinish(VarStore varStore)
    {
        if (
            varStore.GetInt(0) == (int)SystemBaseItem.State.End
            && varStore.GetObject(1) is SystemBaseItem line
            && mUseList.Remove(line)
        )
            mNoneUseList.Add(line);
        Raise(CANPLAYNEXT);
    }
}
