using Ordovan.GameLogic.Scene.Fight;

namespace Ordovan.GameLogic.UI;

/// <summary>A team's hero and the soldiers that he still leads, on the pole of their flag.</summary>
public sealed class FightTeamHead : Component
{
    const float LossSeconds = 0.9f, LossRises = 46;
    /// <summary>Seconds for which a beaten hero can still be seen.</summary>
    const float BeatenSeconds = 2;
    /// <summary>From the top of the pole to the middle of the sign.</summary>
    const float OverPole = 44;

    [Child("Head/Camp/Mask/Icon")] CPhotoImage mHeroIcon = null!;
    [Child("Plate")] SceneObject mPlate = null!;
    [Child("Num")] CText mNum = null!;
    [Child("Bar")] Slider mBar = null!;
    [Child("Hurt")] CText mHurt = null!;

    Team? mTeam;
    int most, CurSoldierCount;
    float hurtAt, beatenAt;
    Vector2 hurtPlace;

    public void Init(Team team, TeamData? data)
    {
        Layouts.Bind(this, Owner);
        mTeam = team;
        most = CurSoldierCount = team.TeamSoldierCount;
        if (data is not null) mHeroIcon.SetTexture(API.UITools.GetHeroPath(data.heroId));
        hurtPlace = mHurt.Box.AnchoredPosition;
        mHurt.Owner.SetActive(false);
        Refresh();
    }

    /// <summary>Shows who fell since the last time.</summary>
    public void Refresh()
    {
        if (mTeam is null) return;
        var now = mTeam.TeamSoldierCount;
        if (now < CurSoldierCount)
        {
            mHurt.text = $"-{CurSoldierCount - now}";
            mHurt.Owner.SetActive(true);
            hurtAt = Time.Now;
        }
        if (now == 0 && CurSoldierCount > 0) beatenAt = Time.Now;
        CurSoldierCount = now;
        mBar.Value = most == 0 ? 0 : now / (float)most;
        mNum.text = now > 0 ? now.ToString(System.Globalization.CultureInfo.InvariantCulture) : API.Text.GetUIString("FightTeamHead_GG");
        var names = API.Setting.ShowBattleNameState;
        mPlate.SetActive(names);
        mNum.Owner.SetActive(names);
    }

    public void Follow(Camera camera, Canvas canvas)
    {
        if (mTeam is null || Owner.Transform is not CanvasRect box) return;
        var at = camera.ToScreen(mTeam.ShowPos + new Vector3(0, Team.FlagHeight * mTeam.ShowScale, 0));
        if (canvas.Box.ScreenToLocal(new(at.X, at.Y), canvas.Eye, out var local)) box.AnchoredPosition = local + new Vector2(0, OverPole);
        if (CurSoldierCount == 0 && Time.Now - beatenAt > BeatenSeconds) Owner.SetActive(false);
        if (!mHurt.Owner.ActiveSelf) return;
        var age = (Time.Now - hurtAt) / LossSeconds;
        mHurt.Box.AnchoredPosition = hurtPlace + new Vector2(0, LossRises * age);
        if (age > 1) mHurt.Owner.SetActive(false);
    }
}
