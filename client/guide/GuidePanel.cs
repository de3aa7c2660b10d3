namespace Ordovan.GameLogic.UI;

/// <summary>
/// The overlay of the tutorial. It darkens the screen except for a hole over the target, and points at it. Only what is
/// in the hole can be clicked. Its canvas uses the units of the target's panel.
/// </summary>
[Layout("GuidePanel")]
public sealed class GuidePanel : IPanel
{
    /// <summary>Raised when the player confirms that the tutorial ends.</summary>
    public const int ONCLICK_OVER = 1001;

    const string mstrHoleAnimKey = "HoleAnimKey";
    const string Frame = "Dianji";
    const string Words = "content";
    const string Plate = "Plate";
    const float TickSeconds = 0.01f;
    const float Ticks = 5;
    const float SlideSeconds = 1.4f;

    /// <summary>The distance between the frame and the text.</summary>
    const float Gap = 14;

    /// <summary>The distance between the text and the edge of the screen.</summary>
    const float Edge = 12;

    [Child("Mask")]
    HoleImage mImageHole = null!;

    [Child("DisableMask")]
    CImage mDisableMask = null!;

    [Child("LeftTop")]
    SceneObject mObjLeftTop = null!;

    [Child("LeftBottom")]
    SceneObject mObjLeftBottom = null!;

    [Child("RightTop")]
    SceneObject mObjRightTop = null!;

    [Child("RihthBottom")]
    SceneObject mObjRightBottom = null!;

    [Child("parent")]
    SceneObject mTranParent = null!;

    [Child("Slide")]
    SceneObject mSlide = null!;

    [Child("Slide/spr")]
    TweenPosition mTweenPos = null!;

    [Child("Slide/Star")]
    CanvasRect mTranStar = null!;

    [Child("Slide/End")]
    CanvasRect mTranEnd = null!;

    [Child("Over/OverGuideBtn")]
    CButton mOverGuideBtn = null!;

    [Child("Over/OverDramBtn")]
    CButton mOverDramBtn = null!;

    [Child("Over")]
    CanvasRect mRectOver = null!;

    [Child("Message")]
    SceneObject mObjSureOver = null!;

    [Child("Message/hideNode/Bg/Yes")]
    CButton mBtnSureOver = null!;

    [Child("Message/hideNode/Bg/No")]
    CButton mBtnCloseOver = null!;

    [Child("Message/hideNode/Bg/CloseBtn")]
    CButton mBtnCloseOverObj = null!;

    readonly Dictionary<GuidestepInfo, SceneObject> mDicGuide = [];
    GuidestepInfo? mGuideStepInfo;
    GuidestepInfo? settled;
    readonly KeyboardLoan mKeys = new();
    Vector2 middle;
    Vector2 size;
    Vector2 from;
    Vector2 fromSize;
    Vector2 defaultSkipPosition;
    float mfHoleWidth;
    float mfHoldHeight;

    static GuideDataService? Guide => API.DataService.Running<GuideDataService>();

    public override void OnStart()
    {
        base.OnStart();
        defaultSkipPosition = mRectOver.AnchoredPosition;
        API.UITools.SetRawImage(mImageHole, ResourceDefine.DialoguePanel_TPModel_Path, "guideUI", "default");
        mOverGuideBtn.Clicked.Add(() =>
        {
            mObjSureOver.SetActive(true);
            mKeys.Take(mBtnCloseOver.Owner);
        });
        mOverDramBtn.Clicked.Add(static () =>
        {
            Guide?.EndCurGuide();
            API.UIService.Close<DialoguePanelService>();
        });
        mBtnSureOver.Clicked.Add(() => Raise(ONCLICK_OVER));
        foreach (var no in new CButton[] { mBtnCloseOver, mBtnCloseOverObj })
            no.Clicked.Add(() =>
            {
                mObjSureOver.SetActive(false);
                mKeys.GiveBack();
            });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        var isIntroduction = Guide?.bNewDrama == true;
        mOverGuideBtn.Owner.SetActive(!isIntroduction);
        mOverDramBtn.Owner.SetActive(isIntroduction);
    }

    public override void OnDestroy()
    {
        StopWatching();
        Helper.Timer.DestroyTimer(mstrHoleAnimKey);
        base.OnDestroy();
    }

    public void CantClick() => mDisableMask.Owner.SetActive(true);

    public void CanClick() => mDisableMask.Owner.SetActive(false);

    // ---------- showing a step

    public void ShowGuide(GuideMark mark)
    {
        var step = mark.Step;
        mGuideStepInfo = step;
        size = mark.Size;
        middle = mark.Middle;
        if (mark.DragFrom is { } start)
        {
            fromSize = start.Size;
            from = start.Middle;
        }
        mRectOver.AnchoredPosition = step.SkipPos == default ? defaultSkipPosition : step.SkipPos;
        CopyResolution(mark.Panel);
        mImageHole.Owner.SetActive(step.Mask);
        StopWatching();
        var isSlide = step.GuideType == (int)GuideDataService.GuideType.Slide;
        if (!step.Mask)
        {
            CanClick();
            API.UpdateFrame.Add(this, OnTouch);
        }
        else if (!isSlide)
            ShrinkHole(step);
        if (isSlide)
            ShowSlide();
        if (!isSlide || step.Desc.Length > 0)
            Point(step, framed: !isSlide);
    }

    void CopyResolution(IPanel? target)
    {
        if (Scaler is not { } own || target?.Scaler is not { } other)
            return;
        own.ReferenceResolution = other.ReferenceResolution;
        own.ForceScale();
    }

    /// <summary>
    /// Shrinks the hole from the whole screen to the target, which can be clicked after that. If the target has only
    /// moved, the hole moves without the animation.
    /// </summary>
    void ShrinkHole(GuidestepInfo step)
    {
        if (ReferenceEquals(step, settled))
        {
            mfHoleWidth = size.X;
            mfHoldHeight = size.Y;
            SetHole();
            CanClick();
            return;
        }
        mfHoleWidth = Screen.Width;
        mfHoldHeight = Screen.Height;
        var step1 = (Math.Max(mfHoleWidth, mfHoldHeight) - (Screen.Width > Screen.Height ? size.X : size.Y)) / Ticks;
        Helper.Timer.DestroyTimer(mstrHoleAnimKey);
        Helper.Timer.CreateRepeatTimer(mstrHoleAnimKey, TickSeconds, _ =>
        {
            mfHoleWidth = Math.Max(mfHoleWidth - step1, size.X);
            mfHoldHeight = Math.Max(mfHoldHeight - step1, size.Y);
            SetHole();
            if (mfHoleWidth > size.X + 0.5f || mfHoldHeight > size.Y + 0.5f)
                return;
            Helper.Timer.DestroyTimer(mstrHoleAnimKey);
            settled = step;
            CanClick();
        });
    }

    void SetHole()
    {
        if (size.Y > 0)
            mImageHole.SetHoleRect(middle, mfHoleWidth, mfHoldHeight);
        else
            mImageHole.SetHole(middle, mfHoleWidth);
    }

    /// <summary>
    /// Draws a frame around the target with a hand at one of its corners, and places the text where there is room for
    /// it.
    /// </summary>
    void Point(GuidestepInfo step, bool framed)
    {
        if (!mDicGuide.TryGetValue(step, out var pointer))
        {
            var template = step.GuideDirection switch
            {
                1 => mObjLeftTop,
                2 => mObjLeftBottom,
                3 => mObjRightBottom,
                4 => mObjRightTop,
                _ => null,
            };
            if (template is null || Helper.Asset.Instantiate(template, mTranParent.Transform) is not { } copy)
                return;
            mDicGuide[step] = pointer = copy;
            pointer.Transform.LocalScale = Vector3.One;
            pointer.SetActive(true);
            if (GetChild(Words, pointer)?.Get<CText>() is { } words)
                words.text = API.Text.GetTaskString(step.Desc);
        }
        if (pointer.Transform is CanvasRect place)
            place.AnchoredPosition = middle;
        if (GetChild(Frame, pointer)?.Transform is CanvasRect frame)
        {
            frame.SizeDelta = size;
            frame.Owner.SetActive(framed);
        }
        PlaceWords(pointer, above: step.GuideDirection is 1 or 4, right: step.GuideDirection is 3 or 4);
    }

    /// <summary>
    /// Places the text above or below the target. If there is no room above it, the text is placed below. If there is
    /// no room below either, it is placed beside the target.
    /// </summary>
    void PlaceWords(SceneObject pointer, bool above, bool right)
    {
        if (
            GetChild(Words, pointer)?.Transform is not CanvasRect words
            || GetChild(Plate, pointer)?.Transform is not CanvasRect plate
            || Canvas is not { } canvas
        )
            return;
        var screen = canvas.Box.Size / 2 - new Vector2(Edge);
        var half = plate.Size / 2;
        var away = size.Y / 2 + Gap + half.Y;
        if (above)
            above = middle.Y + away + half.Y <= screen.Y;
        var at =
            above || middle.Y - away - half.Y >= -screen.Y
                ? new Vector2(0, above ? away : -away)
                : new((size.X / 2 + Gap + half.X) * (right ? 1 : -1), 0);
        at = Vector2.Clamp(middle + at, half - screen, screen - half) - middle;
        // Align the text to the right of its background, because there is a portrait on the left.
        plate.AnchoredPosition = at;
        words.AnchoredPosition = at + new Vector2((plate.Size.X - words.Size.X) / 2 - Edge, 0);
    }

    void ShowSlide()
    {
        CanClick();
        Put(mTranEnd, middle, size);
        Put(mTranStar, from, fromSize);
        mImageHole.SetHoleRect(middle, size.X, size.Y, from, fromSize.X, fromSize.Y);
        mTweenPos.From = new(from, 0);
        mTweenPos.To = new(middle, 0);
        mTweenPos.Style = TweenStyle.Loop;
        mTweenPos.Duration = SlideSeconds;
        mTweenPos.Play(true);
        mSlide.SetActive(true);

        static void Put(CanvasRect frame, Vector2 middle, Vector2 size)
        {
            frame.AnchoredPosition = middle;
            frame.SizeDelta = size;
        }
    }

    public void RemoveGuide(GuidestepInfo step)
    {
        StopWatching();
        Helper.Timer.DestroyTimer(mstrHoleAnimKey);
        settled = null;
        mImageHole.SetHoleRect(default, 0, 0, default, 0, 0);
        if (mDicGuide.Remove(step, out var pointer))
            Helper.Asset.Destroy(pointer);
        mSlide.SetActive(false);
    }

    // ---------- steps that end with any click

    void OnTouch(BubbleEventBase e)
    {
        if (!Input.Up(0))
            return;
        StopWatching();
        Guide?.PerformGuide();
    }

    void StopWatching() => API.UpdateFrame?.Remove(this);
}
