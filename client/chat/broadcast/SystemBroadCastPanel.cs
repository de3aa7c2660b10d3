namespace Ordovan.GameLogic.UI;

/// <summary>An announcement to the player.</summary>
/// <param name="Count">How many times the announcement is shown.</param>
/// <param name="Timer">Seconds for each time. A scrolling announcement ignores this and takes as long as its text
/// needs.</param>
public sealed record BroadCastInfo(string Text, int Priority, int Count, int Timer)
{
    /// <summary>The text in one line, without line breaks.</summary>
    public string Content { get; } = Text.Replace("[n]", "").Replace("\n", "");

    /// <summary>Whether the text scrolls. The most important announcements stand still.</summary>
    public bool IsScrolling => Priority != (int)PriorityEnum.Highest;
}

/// <summary>
/// A band across the screen that shows an announcement. A scrolling one pauses while a window or the card of a place on
/// the map is open, because it would cover their titles and buttons.
/// </summary>
[Layout("SystemBroadCastPanel")]
public sealed class SystemBroadCastPanel : IPanel
{
    /// <summary>Raised when the announcement has been shown as often as it should be.</summary>
    public const int OnFinish = 10001;

    const float UnitsPerSecond = 100;

    // Distances from the upper edge. The band starts right below the resources and moves down in steps until it covers
    // no sign on the map.
    const float MinTop = 52;
    const float TopStep = 12;
    const float MaxTop = 300;
    const float TopOverWindow = 32;

    [Child("BG")]
    SceneObject mBg = null!;

    [Child("BG/Mask")]
    CanvasRect mMask = null!;

    [Child("BG/Mask/Text")]
    CText mText = null!;

    [Child("BG2")]
    SceneObject mBg2 = null!;

    [Child("BG2/Mask/Text")]
    CText mText2 = null!;

    BroadCastInfo? mBroadCast;
    int repetition;
    float elapsedSeconds;
    float totalSeconds;
    float bandTop;

    public bool bRunning => mBroadCast is not null;

    public override void OnStart()
    {
        base.OnStart();
        Silence();
        API.UpdateFrame.Add(this, _ => UpdateBand());
    }

    public override void OnDestroy()
    {
        API.UpdateFrame?.Remove(this);
        base.OnDestroy();
    }

    public void PlayBroadCast(BroadCastInfo info)
    {
        mBroadCast = info;
        repetition = 0;
        (info.IsScrolling ? mText : mText2).text = info.Content;
        mBg.SetActive(info.IsScrolling);
        mBg2.SetActive(!info.IsScrolling);
        StartRepetition();
    }

    /// <summary>Stops the current announcement.</summary>
    public void Silence()
    {
        mBroadCast = null;
        mBg.SetActive(false);
        mBg2.SetActive(false);
    }

    void StartRepetition()
    {
        elapsedSeconds = 0;
        totalSeconds = mBroadCast!.IsScrolling ? ScrollDistance / UnitsPerSecond : mBroadCast.Timer;
        FindFreePlace();
        PlaceText();
    }

    CanvasRect Band => (CanvasRect)(mBroadCast!.IsScrolling ? mBg : mBg2).Transform;

    static bool IsWindowOpen => Helper.GUI.HasWindow || API.UIService.StateRunning<RedeployPanelService>();

    void FindFreePlace()
    {
        bandTop = MinTop;
        for (PlaceBand(); bandTop < MaxTop && IsCovered; PlaceBand())
            bandTop += TopStep;
    }

    bool IsCovered => !IsWindowOpen && SceneSign.IsCovered(SceneSign.AreaOf(Band, Canvas?.Camera));

    void PlaceBand() =>
        Band.AnchoredPosition = Band.AnchoredPosition with { Y = -(IsWindowOpen ? TopOverWindow : bandTop) };

    /// <summary>The distance that the text scrolls, from outside one edge to outside the other.</summary>
    float ScrollDistance => mMask.Size.X + mText.PreferredWidth;

    void PlaceText()
    {
        if (!mBroadCast!.IsScrolling)
            return;
        // The first word must come first, even if the text runs the other way than the player's language.
        var direction = mText.RunsToLeft == Canvases.IsRightToLeft ? 1 : -1;
        mText.Box.AnchoredPosition = mText.Box.AnchoredPosition with
        {
            X = direction * ScrollDistance * (0.5f - elapsedSeconds / totalSeconds),
        };
    }

    void UpdateBand()
    {
        if (mBroadCast is not { } info)
            return;
        PlaceBand();
        // A sign on the map can move under the band while it is shown. Find a new place then.
        if (IsCovered)
            FindFreePlace();
        if (info.IsScrolling)
        {
            mBg.SetActive(!IsWindowOpen);
            if (IsWindowOpen)
                return;
        }
        elapsedSeconds += Time.Delta;
        if (elapsedSeconds < totalSeconds)
            PlaceText();
        else if (++repetition < info.Count)
            StartRepetition();
        else
        {
            Silence();
            Raise(OnFinish);
        }
    }
}
