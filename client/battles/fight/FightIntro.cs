namespace Ordovan.GameLogic.UI;

/// <summary>The intro of a battle: both leaders slide in from the sides and face each other for a moment.</summary>
public sealed class FightIntro : Component
{
    /// <summary>Seconds from the start until the leaders stand.</summary>
    const float In = 0.35f;

    /// <summary>Seconds from the start until the leaders begin to leave.</summary>
    const float LeavingAfter = 1.5f;

    /// <summary>Seconds from the start until the leaders are gone.</summary>
    const float GoneAfter = 1.8f;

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

    Action? over;
    Vector2 leftPlace;
    Vector2 rightPlace;
    float age;

    /// <param name="over">Called when the leaders are gone.</param>
    public void Play(BattleReportUnit report, Action over)
    {
        if (this.over is null)
            (leftPlace, rightPlace) = (mLeft.AnchoredPosition, mRight.AnchoredPosition);
        this.over = over;
        age = 0;
        Show(mLeftLeader, mLeftName, report.mstrBrrColRoleCmdr, report.mstrBrrColRoleName);
        Show(mRightLeader, mRightName, report.mstrBrrColEnemyCmdr, report.Enemy.Name);
        // Hero pictures look to the left. Mirror the left one, so that the two face each other.
        mLeftLeader.Transform.LocalScale = new(-1, 1, 1);
        Owner.SetActive(true);
        MoveLeaders(0);
    }

    static void Show(CRawImage picture, CText text, string hero, string name)
    {
        API.UITools.SetRawImage(
            picture,
            ResourceDefine.Hero2048PhotoPath,
            API.UITools.Get2048HeroPath(hero),
            "default"
        );
        text.text = name;
    }

    protected override void WhenFrame()
    {
        // Wait for the clouds of the loading screen to open.
        if (API.CommonUI.CloudLoading?.Travelling == true)
            return;
        age += Time.Delta;
        MoveLeaders(
            age < In ? age / In
            : age < LeavingAfter ? 1
            : 1 - (age - LeavingAfter) / (GoneAfter - LeavingAfter)
        );
        if (age >= GoneAfter)
            End();
    }

    /// <summary>Hides the leaders and lets the battle begin.</summary>
    public void End()
    {
        if (!Owner.ActiveSelf)
            return;
        Owner.SetActive(false);
        over?.Invoke();
    }

    /// <param name="part">How far the leaders have come in, from 0 to 1.</param>
    void MoveLeaders(float part)
    {
        var away = new Vector2(StartDistance * (1 - part) * (1 - part), 0);
        (mLeft.AnchoredPosition, mRight.AnchoredPosition) = (leftPlace - away, rightPlace + away);
    }
}
