using Ordovan.GameLogic.Scene.Fight;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The panel that shows the signs of all teams, and the marks that fly up, over the battlefield and below the fight's
/// main panel.
/// </summary>
[Layout("FightTeamHeadPanel")]
public sealed class FightTeamHeadPanel : IPanel
{
    /// <summary>How fast a sign moves to its place. A higher value is faster.</summary>
    const float MoveSpeed = 7;

    const int SeparationRounds = 4;

    /// <summary>The height that the fight's main panel and the rising numbers take at the top.</summary>
    const float TopBar = 162;

    const float Gap = 8;
    const float Margin = 24;

    [Child("Effects")]
    Transform mEffects = null!;

    [Child("Blue")]
    SceneObject mBlue = null!;

    [Child("Red")]
    SceneObject mRed = null!;

    [Child("Hurt")]
    SceneObject mHurt = null!;

    [Child("Crit")]
    SceneObject mCrit = null!;

    [Child("Dodge")]
    SceneObject mDodge = null!;

    [Child("Treatment")]
    SceneObject mTreatment = null!;

    readonly List<FightTeamHead> mTeamHeads = [];
    readonly FightCaptions[] captions = [new(), new()];

    /// <summary>Whether the armies have met.</summary>
    bool hasClashed;

    FightMarks marks = null!;
    FightEffects effects = null!;

    public override void OnStart()
    {
        base.OnStart();
        effects = new(mEffects);
        marks = new([mDodge, mCrit, mTreatment, mHurt]);
        foreach (var template in new SceneObject[] { mBlue, mRed, mHurt, mCrit, mDodge, mTreatment })
            template.SetActive(false);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        API.LateUpdateFrame.Add(this, OnEnterFrame);
    }

    /// <summary>Creates the sign of a team, and shows the team's skill effects from now on.</summary>
    public FightTeamHead CreateTeam(Team team, TeamData? teamBefore)
    {
        var copy = EngineObject.Copy(team.showDirection == ScreenSide.Left_Blue ? mBlue : mRed, UIPrefab!.Transform);
        copy.SetActive(true);
        var head = copy.Add<FightTeamHead>();
        head.Init(team, teamBefore, captions[(int)team.showDirection]);
        effects.Follow(team);
        mTeamHeads.Add(head);
        if (API.Camera.FightCamera is { } camera && Canvas is not null)
        {
            head.Follow(camera, Canvas);
            head.Position = head.PreferredPosition;
        }
        return head;
    }

    /// <summary>Updates all signs, and shows the losses of each team.</summary>
    public void RefreshInfo()
    {
        foreach (var head in mTeamHeads)
        {
            head.Refresh();
            if (head.HurtSoldierCount > 0)
                marks.Show(FightMark.Hurt, head.Position, $"-{Wording.FullAmount(head.HurtSoldierCount)}", head.Side);
        }
    }

    /// <summary>Lines up the signs at the top when the armies have met, so that they don't hide the fight.</summary>
    public void OnClash()
    {
        hasClashed = true;
        foreach (var side in captions)
            side.MoveBelow();
    }

    /// <param name="name">The name of a battlefield effect.</param>
    public void PlayEffect(string name, Vector3 position) => effects.Show(name, position);

    /// <param name="position">The place in the battle's scene.</param>
    /// <param name="side">The side of the soldiers that the mark is about.</param>
    public void PlayEffect(FightMark mark, Vector3 position, string value, ScreenSide side) =>
        marks.Show(mark, position, value, side);

    /// <summary>Updates all signs after the player has shown or hidden the names.</summary>
    public void SetHeadNameActive() => RefreshInfo();

    public void Clear()
    {
        foreach (var head in mTeamHeads)
            EngineObject.Destroy(head.Owner);
        mTeamHeads.Clear();
        marks.Clear();
        effects.Clear();
        foreach (var side in captions)
            side.Clear();
        hasClashed = false;
    }

    public override void OnHide()
    {
        API.LateUpdateFrame.Remove(this);
        base.OnHide();
    }

    public override void OnDestroy()
    {
        API.LateUpdateFrame.Remove(this);
        Clear();
        base.OnDestroy();
    }

    void OnEnterFrame(BubbleEventBase e)
    {
        if (API.Camera.FightCamera is not { } camera || Canvas is null)
            return;
        var share = Math.Min(1, MoveSpeed * Time.Delta);
        var edge = Canvas.Box.Size / 2 - new Vector2(0, TopBar);
        var leftSigns = 0;
        var rightSigns = 0;
        foreach (var head in mTeamHeads)
        {
            head.Follow(camera, Canvas);
            var isLeft = head.Side == ScreenSide.Left_Blue;
            var index = isLeft ? leftSigns++ : rightSigns++;
            var distanceFromEdge = (FightTeamHead.Size.X + Gap) * (index + 0.5f) + Margin;
            var lineUpPosition = new Vector2(
                isLeft ? distanceFromEdge - edge.X : edge.X - distanceFromEdge,
                edge.Y - FightTeamHead.Size.Y / 2
            );
            head.Position = Vector2.Lerp(head.Position, hasClashed ? lineUpPosition : head.PreferredPosition, share);
        }
        if (!hasClashed)
            SeparateSigns(edge);
        // During the intro the leaders would hide the captions, so let these wait.
        if (Helper.GUI.GetPanel<FightMainPanel>()?.IsIntroPlaying != true)
            foreach (var side in captions)
                side.Update(edge.X, mTeamHeads);
        effects.Update(camera, Canvas);
        marks.Update(API.Setting.BattlePause ? 0 : Time.Delta, camera, Canvas);
    }

    /// <summary>Pushes the signs apart, because teams that meet would hide each other's heroes.</summary>
    /// <param name="edge">Half the size of the visible battlefield on the canvas.</param>
    void SeparateSigns(Vector2 edge)
    {
        for (var round = 0; round < SeparationRounds; round++)
        for (var i = 0; i < mTeamHeads.Count; i++)
        {
            if (!mTeamHeads[i].Owner.ActiveSelf)
                continue;
            for (var j = i + 1; j < mTeamHeads.Count; j++)
                if (mTeamHeads[j].Owner.ActiveSelf)
                    PushApart(mTeamHeads[i], mTeamHeads[j]);
            mTeamHeads[i].Position = Vector2.Clamp(mTeamHeads[i].Position, -edge, edge);
        }
    }

    static void PushApart(FightTeamHead first, FightTeamHead second)
    {
        var offset = second.Position - first.Position;
        var overlap = FightTeamHead.Size - Vector2.Abs(offset);
        if (overlap.X <= 0 || overlap.Y <= 0)
            return;
        // Push sideways, unless one sign is clearly above the other.
        var push =
            overlap.X < overlap.Y * 1.5f
                ? new Vector2(offset.X < 0 ? -overlap.X : overlap.X, 0)
                : new(0, offset.Y < 0 ? -overlap.Y : overlap.Y);
        first.Position -= push / 2;
        second.Position += push / 2;
    }
}
