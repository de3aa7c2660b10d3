namespace Ordovan.GameLogic.UI;

/// <summary>
/// The overlay of the tutorial, which points at the target of a step. Usually, it also darkens the screen except for a
/// hole over the target, and only what is in the hole can be clicked. Its canvas uses the units of the target's panel.
/// </summary>
[Layout("GuidePanel")]
public sealed class GuidePanel : IPanel
{
    /// <summary>Raised when the player confirms that the tutorial ends.</summary>
    public const int ONCLICK_OVER = 1001;

    const string mstrHoleAnimKey = "HoleAnimKey";
    const string FramePath = "Dianji";
    const string TextPath = "content";
    const string TextBackgroundPath = "Plate";

    // The animation of the hole, which shrinks from the whole screen to the target.
    const float HoleTickSeconds = 0.01f;
    const float HoleTicks = 5;

    /// <summary>How long the hand takes to show a drag.</summary>
    const float SlideSeconds = 1.4f;

    /// <summary>The distance between the frame and the text.</summary>
    const float TextGap = 14;

    /// <summary>The distance between the text and the edge of the screen.</summary>
    const float ScreenMargin = 12;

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

    /// <summary>The frame, hand and text of each step that is shown.</summary>
    readonly Dictionary<GuideStep, SceneObject> mDicGuide = [];

    /// <summary>The step that was shown last, or null.</summary>
    GuideStep? mGuideStepInfo;

    /// <summary>Whether the hole of this step has already shrunk to its target.</summary>
    bool hasHoleShrunk;
    readonly KeyboardLoan mKeys = new();
    CanvasArea target;
    Vector2 defaultSkipPosition;
    float mfHoleWidth;
    float mfHoldHeight;

    static GuideDataService? Guide => API.DataService.Running<GuideDataService>();

    public override void OnStart()
    {
        base.OnStart();
        defaultSkipPosition = mRectOver.AnchoredPosition;
        API.UITools.SetRawImage(mImageHole, ResourceDefine.DialoguePanel_TPModel_Path, "guideUI");
        mOverGuideBtn.Clicked.Add(() =>
        {
            mObjSureOver.SetActive(true);
            mKeys.Take(mBtnCloseOver.Owner);
        });
        mOverDramBtn.Clicked.Add(static () =>
        {
            Guide?.EndTutorial();
            API.UIService.Close<DialoguePanelService>();
        });
        mBtnSureOver.Clicked.Add(() => Raise(ONCLICK_OVER));
        foreach (var cancelButton in new CButton[] { mBtnCloseOver, mBtnCloseOverObj })
            cancelButton.Clicked.Add(() =>
            {
                mObjSureOver.SetActive(false);
                mKeys.GiveBack();
            });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        var isOpeningScene = Guide?.IsBeforeOpeningBattle == true;
        mOverGuideBtn.Owner.SetActive(!isOpeningScene);
        mOverDramBtn.Owner.SetActive(isOpeningScene);
    }

    public override void OnDestroy()
    {
        StopListeningForClicks();
        Helper.Timer.DestroyTimer(mstrHoleAnimKey);
        base.OnDestroy();
    }

    /// <summary>Blocks all clicks.</summary>
    public void CantClick() => mDisableMask.Owner.SetActive(true);

    /// <summary>Allows clicks again after <see cref="CantClick"/>.</summary>
    public void CanClick() => mDisableMask.Owner.SetActive(false);

    // ---------- showing a step

    public void ShowGuide(GuideMark mark)
    {
        var step = mark.Step;
        if (!ReferenceEquals(step, mGuideStepInfo))
            hasHoleShrunk = false;
        mGuideStepInfo = step;
        target = mark.Target;
        mRectOver.AnchoredPosition = step.SkipButtonPosition ?? defaultSkipPosition;
        CopyResolution(mark.Panel);
        mImageHole.Owner.SetActive(step.BlocksOtherClicks);
        StopListeningForClicks();
        if (!step.BlocksOtherClicks)
        {
            CanClick();
            API.UpdateFrame.Add(this, OnAnyClick);
        }
        if (mark.DragStart is { } dragStart)
        {
            ShowSlide(dragStart);
            if (step.TextKey.Length > 0)
                ShowPointer(step, hasFrame: false);
            return;
        }
        if (step.BlocksOtherClicks)
            ShrinkHole();
        ShowPointer(step, hasFrame: true);
    }

    void CopyResolution(IPanel panel)
    {
        if (Scaler is null || panel.Scaler is null)
            return;
        Scaler.ReferenceResolution = panel.Scaler.ReferenceResolution;
        Scaler.ForceScale();
    }

    /// <summary>
    /// Shrinks the hole from the whole screen to the target, which can be clicked after that. If the target has only
    /// moved, the hole moves without the animation.
    /// </summary>
    void ShrinkHole()
    {
        if (hasHoleShrunk)
        {
            mfHoleWidth = target.Size.X;
            mfHoldHeight = target.Size.Y;
            SetHole();
            CanClick();
            return;
        }
        mfHoleWidth = Screen.Width;
        mfHoldHeight = Screen.Height;
        var isLandscape = Screen.Width > Screen.Height;
        var distance = Math.Max(mfHoleWidth, mfHoldHeight) - (isLandscape ? target.Size.X : target.Size.Y);
        var distancePerTick = distance / HoleTicks;
        Helper.Timer.DestroyTimer(mstrHoleAnimKey);
        Helper.Timer.CreateRepeatTimer(mstrHoleAnimKey, HoleTickSeconds, _ =>
        {
            mfHoleWidth = Math.Max(mfHoleWidth - distancePerTick, target.Size.X);
            mfHoldHeight = Math.Max(mfHoldHeight - distancePerTick, target.Size.Y);
            SetHole();
            if (mfHoleWidth > target.Size.X + 0.5f || mfHoldHeight > target.Size.Y + 0.5f)
                return;
            Helper.Timer.DestroyTimer(mstrHoleAnimKey);
            hasHoleShrunk = true;
            CanClick();
        });
    }

    void SetHole()
    {
        if (target.Size.Y > 0)
            mImageHole.SetHoleRect(target.Middle, mfHoleWidth, mfHoldHeight);
        else
            mImageHole.SetHole(target.Middle, mfHoleWidth);
    }

    /// <summary>
    /// Draws a frame around the target with a hand at one of its corners, and places the text where there is room for
    /// it.
    /// </summary>
    void ShowPointer(TargetStep step, bool hasFrame)
    {
        if (!mDicGuide.TryGetValue(step, out var pointer))
        {
            pointer = CreatePointer(step);
            if (pointer is null)
                return;
            mDicGuide[step] = pointer;
        }
        if (pointer.Transform is CanvasRect pointerBox)
            pointerBox.AnchoredPosition = target.Middle;
        if (GetChild(FramePath, pointer)?.Transform is CanvasRect frame)
        {
            frame.SizeDelta = target.Size;
            frame.Owner.SetActive(hasFrame);
        }
        PlaceText(
            pointer,
            prefersAbove: step.HandCorner is GuideDirection.LeftTop or GuideDirection.RightTop,
            prefersRight: step.HandCorner is GuideDirection.RightBotton or GuideDirection.RightTop
        );
    }

    /// <summary>
    /// Creates the frame, hand and text of a step. Returns null if the step doesn't say where the hand is.
    /// </summary>
    SceneObject? CreatePointer(TargetStep step)
    {
        var template = step.HandCorner switch
        {
            GuideDirection.LeftTop => mObjLeftTop,
            GuideDirection.LeftBotton => mObjLeftBottom,
            GuideDirection.RightBotton => mObjRightBottom,
            GuideDirection.RightTop => mObjRightTop,
            _ => null,
        };
        if (template is null || Helper.Asset.Instantiate(template, mTranParent.Transform) is not { } pointer)
            return null;
        pointer.Transform.LocalScale = Vector3.One;
        pointer.SetActive(true);
        if (GetChild(TextPath, pointer)?.Get<CText>() is { } text)
            text.text = API.Text.GetTaskString(step.TextKey);
        return pointer;
    }

    /// <summary>
    /// Places the text above or below the target, as the step prefers. Text that doesn't fit above goes below, and text
    /// that doesn't fit below goes beside the target.
    /// </summary>
    void PlaceText(SceneObject pointer, bool prefersAbove, bool prefersRight)
    {
        if (
            GetChild(TextPath, pointer)?.Transform is not CanvasRect text
            || GetChild(TextBackgroundPath, pointer)?.Transform is not CanvasRect background
            || Canvas is not { } canvas
        )
            return;
        var maxCorner = canvas.Box.Size / 2 - new Vector2(ScreenMargin);
        var halfSize = background.Size / 2;
        var verticalDistance = target.Size.Y / 2 + TextGap + halfSize.Y;
        var horizontalDistance = target.Size.X / 2 + TextGap + halfSize.X;
        var hasRoomAbove = target.Middle.Y + verticalDistance + halfSize.Y <= maxCorner.Y;
        var hasRoomBelow = target.Middle.Y - verticalDistance - halfSize.Y >= -maxCorner.Y;

        // The position of the text's middle, from the middle of the target.
        Vector2 position;
        if (prefersAbove && hasRoomAbove)
            position = new(0, verticalDistance);
        else if (hasRoomBelow)
            position = new(0, -verticalDistance);
        else
            position = new(prefersRight ? horizontalDistance : -horizontalDistance, 0);
        position = Vector2.Clamp(target.Middle + position, halfSize - maxCorner, maxCorner - halfSize) - target.Middle;

        background.AnchoredPosition = position;
        // Align the text to the right of its background, because there is a portrait on the left.
        text.AnchoredPosition = position + new Vector2((background.Size.X - text.Size.X) / 2 - ScreenMargin, 0);
    }

    /// <summary>Shows with a moving hand that the player must drag something to the target.</summary>
    void ShowSlide(CanvasArea dragStart)
    {
        CanClick();
        PlaceFrame(mTranEnd, target);
        PlaceFrame(mTranStar, dragStart);
        mImageHole.SetHoleRect(
            target.Middle,
            target.Size.X,
            target.Size.Y,
            dragStart.Middle,
            dragStart.Size.X,
            dragStart.Size.Y
        );
        mTweenPos.From = new(dragStart.Middle, 0);
        mTweenPos.To = new(target.Middle, 0);
        mTweenPos.Style = TweenStyle.Loop;
        mTweenPos.Duration = SlideSeconds;
        mTweenPos.Play(true);
        mSlide.SetActive(true);

        static void PlaceFrame(CanvasRect frame, CanvasArea area)
        {
            frame.AnchoredPosition = area.Middle;
            frame.SizeDelta = area.Size;
        }
    }

    public void RemoveGuide(GuideStep step)
    {
        StopListeningForClicks();
        Helper.Timer.DestroyTimer(mstrHoleAnimKey);
        hasHoleShrunk = false;
        // Close both holes.
        mImageHole.SetHoleRect(default, 0, 0, default, 0, 0);
        if (mDicGuide.Remove(step, out var pointer))
            Helper.Asset.Destroy(pointer);
        mSlide.SetActive(false);
    }

    // ---------- steps that end with any click

    void OnAnyClick(BubbleEventBase e)
    {
        if (!Input.Up(Input.LeftButton))
            return;
        StopListeningForClicks();
        Guide?.BeginNextStep();
    }

    void StopListeningForClicks() => API.UpdateFrame?.Remove(this);
}
