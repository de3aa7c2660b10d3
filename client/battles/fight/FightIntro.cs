namespace Ordovan.GameLogic.UI;

/// <summary>The intro of a battle: both leaders slide in from the sides and face each other for a moment.</summary>
public sealed class FightIntro : Component
{
    /// <summary>Seconds from the start until the leaders stand.</summary>
    const float ArrivalSeconds = 0.35f;

    /// <summary>Seconds from the start until the leaders begin to leave.</summary>
    const float LeavingSeconds = 1.5f;

    /// <summary>Seconds from the start until the leaders are gone.</summary>
    const float TotalSeconds = 1.8f;

    const float StartDistance = 760;

    [Child("Left")]
    CanvasRect mLeft = null!;

    [Child("Right")]
    CanvasRect mRight = null!;

    [Child("Left/Leader")]
    CRawImage mLeftLeader = null!;

    [Child("Right/Leader")]
    CRawImage mRightLeader = null!;

    [Child("Left/Name")]
    CText mLeftName = null!;

    [Child("Right/Name")]
    CText mRightName = null!;

    Action? onFinished;
    Vector2 leftPosition;
    Vector2 rightPosition;
    float elapsedSeconds;

    /// <param name="onFinished">Called when the leaders are gone.</param>
    public void Play(BattleReportUnit report, Action onFinished)
    {
        if (this.onFinished is null)
        {
            leftPosition = mLeft.AnchoredPosition;
            rightPosition = mRight.AnchoredPosition;
        }
        this.onFinished = onFinished;
        elapsedSeconds = 0;
        ShowLeader(mLeftLeader, mLeftName, report.Own);
        ShowLeader(mRightLeader, mRightName, report.ShownEnemy);
        // Hero pictures look to the left. Mirror the left one, so that the two face each other.
        mLeftLeader.Transform.LocalScale = new(-1, 1, 1);
        Owner.SetActive(true);
        MoveLeaders(0);
    }

    static void ShowLeader(CRawImage picture, CText text, ReportSide side)
    {
        API.UITools.SetRawImage(picture, ResourceDefine.Hero2048PhotoPath, API.UITools.Get2048HeroPath(side.Leader));
        text.text = side.Name;
    }

    protected override void WhenFrame()
    {
        // Wait for the clouds of the loading screen to open.
        if (API.CommonUI.CloudLoading?.Travelling == true)
            return;
        elapsedSeconds += Time.Delta;
        if (elapsedSeconds < ArrivalSeconds)
            MoveLeaders(elapsedSeconds / ArrivalSeconds);
        else if (elapsedSeconds < LeavingSeconds)
            MoveLeaders(1);
        else
            MoveLeaders(1 - (elapsedSeconds - LeavingSeconds) / (TotalSeconds - LeavingSeconds));
        if (elapsedSeconds >= TotalSeconds)
            End();
    }

    /// <summary>Hides the leaders and lets the battle begin.</summary>
    public void End()
    {
        if (!Owner.ActiveSelf)
            return;
        Owner.SetActive(false);
        onFinished?.Invoke();
    }

    /// <param name="progress">How far the leaders have come in, from 0 to 1.</param>
    void MoveLeaders(float progress)
    {
        var offset = new Vector2(StartDistance * (1 - progress) * (1 - progress), 0);
        mLeft.AnchoredPosition = leftPosition - offset;
        mRight.AnchoredPosition = rightPosition + offset;
    }
}
