using Ordovan.GameLogic.Scene.Fight;

namespace Ordovan.GameLogic.UI;

/// <summary>The signs of all teams, over the battlefield and below the main screen of the fight.</summary>
[Layout("FightTeamHeadPanel")]
public sealed class FightTeamHeadPanel() : IPanel("FightTeamHeadPanel")
{
    [Child("Blue")] SceneObject mBlue = null!;
    [Child("Red")] SceneObject mRed = null!;

    readonly List<FightTeamHead> mTeamHeads = [];

    public override void OnStart()
    {
        base.OnStart();
        mBlue.SetActive(false);
        mRed.SetActive(false);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        API.LateUpdateFrame.Add(this, OnEnterFrame);
    }

    public void CreateTeam(Team team, TeamData? data)
    {
        var copy = EngineObject.Copy(team.showDirection == ScreenSide.Left_Blue ? mBlue : mRed, UIPrefab!.Transform);
        copy.SetActive(true);
        var head = copy.Add<FightTeamHead>();
        head.Init(team, data);
        mTeamHeads.Add(head);
    }

    public void RefreshInfo()
    {
        foreach (var head in mTeamHeads) head.Refresh();
    }

    public void SetHeadNameActive() => RefreshInfo();

    public void Clear()
    {
        foreach (var head in mTeamHeads) EngineObject.Destroy(head.Owner);
        mTeamHeads.Clear();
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
        if (API.Camera.FightCamera is not { } camera || Canvas is null) return;
        foreach (var head in mTeamHeads) head.Follow(camera, Canvas);
    }
}
