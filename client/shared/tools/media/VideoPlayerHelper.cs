/// <summary>
/// A video on an image, with a button to skip it. When the video ends or is skipped, the callbacks are called once.
/// </summary>
public sealed class VideoPlayerHelper : Component
{
    const int FramesToStart = 5;

    static readonly Vector3 outOfView = new(0, 500, 0);

    CRawImage? image;
    CButton? mBackBtn;
    FilmPlayer? vPlayer;
    Action<VarStore?>? mComplete;
    VarStore? mVar;
    int mStartFrameCount = -1;
    bool mIsRightPos;

    /// <summary>Sets the image and the button. The object of the button must also contain the video player.</summary>
    public void AddComponet(CRawImage rawImage, Transform fBackBtnTransfom)
    {
        image = rawImage;
        mBackBtn = fBackBtnTransfom.Owner.Get<CButton>();
        vPlayer = fBackBtnTransfom.Owner.Get<FilmPlayer>();
    }

    /// <summary>Loads a video and plays it when it is ready.</summary>
    public void InitData(string videoPath)
    {
        if (vPlayer is not null)
            vPlayer.Clip = videoPath;
        if (vPlayer is null || videoPath.Length == 0 || !vPlayer.Prepare())
        {
            LogHelper.LogWarning("InitData() cannot find video path!:", videoPath);
            return;
        }
        mStartFrameCount = Time.Frame;
        vPlayer.Prepared += OnPrepared;
        mBackBtn?.Clicked.Add(OnClickBack);
        SetUIActive(isShow: false);
    }

    /// <summary>Adds a callback for the end of the video. All callbacks get the values from the last call.</summary>
    public void AddPlayCompleteDel(Action<VarStore?> callback, VarStore? var)
    {
        mComplete += callback;
        mVar = var;
    }

    /// <summary>Shows the button to skip the video, or moves it out of view.</summary>
    public void SetUIActive(bool isShow)
    {
        if (isShow)
            mIsRightPos = true;
        if (mBackBtn is not null)
            mBackBtn.Transform.LocalPosition = isShow ? Vector3.Zero : outOfView;
    }

    /// <summary>Skips the rest of the video.</summary>
    public void OnClickBack() => Finish();

    void OnPrepared()
    {
        if (image is { Alive: true })
            vPlayer!.ShowOn(image);
        vPlayer!.Play();
    }

    protected override void WhenFrame()
    {
        if (mStartFrameCount < 0 || Time.Frame - mStartFrameCount <= FramesToStart || vPlayer is not { Playing: true })
            return;
        if (!mIsRightPos)
            SetUIActive(isShow: true);
        if (vPlayer.Frame >= vPlayer.Count)
            Finish();
    }

    protected override void WhenDestroyed() => RemoveListeners();

    void Finish()
    {
        var complete = mComplete;
        RemoveListeners();
        complete?.Invoke(mVar);
    }

    void RemoveListeners()
    {
        mStartFrameCount = -1;
        mComplete = null;
        mBackBtn?.Clicked.Remove(OnClickBack);
        if (vPlayer is not null)
            vPlayer.Prepared -= OnPrepared;
    }

    // ---------- not in use

    public void RemovePlayComplete() => mComplete = null;
}
