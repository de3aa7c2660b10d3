namespace Ordovan.GameLogic.UI;

/// <summary>Something to announce.</summary>
/// <param name="Count">How often it shows.</param>
/// <param name="Timer">Seconds for each time; one that scrolls takes as long as its text needs.</param>
public sealed record BroadCastInfo(string Text, int Priority, int Count, int Timer)
{
    /// <summary>One line, without the marks for breaks.</summary>
    public string Content { get; } = Text.Replace("[n]", "").Replace("\n", "");
    /// <summary>The most important ones stand still.</summary>
    public bool Scrolls => Priority != (int)PriorityEnum.Highest;
}

/// <summary>
/// A band over the screen: a text runs through it, or stands in it. One that runs waits while a window is open, or the card of a place on the map:
/// it would cover their titles and buttons.
/// </summary>
[Layout("SystemBroadCastPanel")]
public sealed class SystemBroadCastPanel() : IPanel("SystemBroadCastPanel")
{
    public const int OnFinish = 10001;
    const float UnitsPerSecond = 100;
    /// <summary>From the upper edge: right below the resources, or as far below as the signs there reach.</summary>
    const float Near = 52, Step = 12, Far = 300, OverWindow = 32;

    [Child("BG")] SceneObject mBg = null!;
    [Child("BG/Mask")] CanvasRect mMask = null!;
    [Child("BG/Mask/Text")] CText mText = null!;
    [Child("BG2")] SceneObject mBg2 = null!;
    [Child("BG2/Mask/Text")] CText mText2 = null!;

    BroadCastInfo? mBroadCast;
    int step;
    float passed, length, below;

    public bool bRunning => mBroadCast is not null;

    public override void OnStart()
    {
        base.OnStart();
        Silence();
        API.UpdateFrame.Add(this, _ => Move());
    }

    public override void OnDestroy()
    {
        API.UpdateFrame?.Remove(this);
        base.OnDestroy();
    }

    public void PlayBroadCast(BroadCastInfo info)
    {
        (mBroadCast, step) = (info, 0);
        (info.Scrolls ? mText : mText2).text = info.Content;
        mBg.SetActive(info.Scrolls);
        mBg2.SetActive(!info.Scrolls);
        Begin();
    }

    /// <summary>Breaks off.</summary>
    public void Silence()
    {
        mBroadCast = null;
        mBg.SetActive(false);
        mBg2.SetActive(false);
    }

    void Begin()
    {
        passed = 0;
        length = mBroadCast!.Scrolls ? Way / UnitsPerSecond : mBroadCast.Timer;
        FindRoom();
        Place();
    }

    CanvasRect Band => (CanvasRect)(mBroadCast!.Scrolls ? mBg : mBg2).Transform;

    static bool IsInTheWay => Helper.GUI.HasWindow || API.UIService.StateRunning<RedeployPanelService>();

    void FindRoom()
    {
        below = Near;
        for (PutBand(); below < Far && IsCovered; PutBand()) below += Step;
    }

    bool IsCovered => !IsInTheWay && SceneSign.IsCovered(SceneSign.AreaOf(Band, Canvas?.Eye));

    void PutBand() => Band.AnchoredPosition = Band.AnchoredPosition with { Y = -(IsInTheWay ? OverWindow : below) };

    /// <summary>From beyond one edge to beyond the other.</summary>
    float Way => mMask.Size.X + mText.PreferredWidth;

    void Place()
    {
        if (mBroadCast!.Scrolls) mText.Box.AnchoredPosition = mText.Box.AnchoredPosition with { X = Way * (0.5f - passed / length) };
    }

    void Move()
    {
        if (mBroadCast is not { } info) return;
        PutBand();
        // Something that the player should read may come while it runs.
        if (IsCovered) FindRoom();
        if (info.Scrolls)
        {
            mBg.SetActive(!IsInTheWay);
            if (IsInTheWay) return;
        }
        passed += Time.Delta;
        if (passed < length) Place();
        else if (++step < info.Count) Begin();
        else
        {
            Silence();
            Raise(OnFinish);
        }
    }
}
