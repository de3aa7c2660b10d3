using Ordovan.GameLogic.Scene.Fight;

namespace Ordovan.GameLogic.UI;

/// <summary>The sign of a team: its hero and the number of soldiers left.</summary>
public sealed class FightTeamHead : Component
{
    /// <summary>The size of a sign on the canvas, including the room that is kept free of other signs.</summary>
    public static readonly Vector2 Size = new(62, 94);

    /// <summary>
    /// Seconds for which the sign of a beaten hero stays, and for which the name of a used skill is shown.
    /// </summary>
    readonly float showTime = API.Text.GetGameConfigFloat("Battle_Head_Show_Time");

    /// <summary>Distance on the canvas from the top of the flagpole to the middle of the sign.</summary>
    readonly Vector2 offset = Tolerant.Vector2(API.Text.GetGameConfigString("FightHeadPosOffset"));

    [Child("Head/Camp/Mask/Icon")]
    CPhotoImage mHeroIcon = null!;

    [Child("Head")]
    CButton mHeroBtn = null!;

    /// <summary>The icon for the kind of soldiers.</summary>
    [Child("Kind")]
    CImage mKind = null!;

    [Child("Plate")]
    SceneObject mPlate = null!;

    [Child("Num")]
    CText mNum = null!;

    [Child("Bar")]
    Slider mBar = null!;

    [Child("Caption")]
    SceneObject mCaption = null!;

    [Child("Caption/Text")]
    CText mCaptionText = null!;

    Team? mTeam;
    int initialSoldiers;
    int CurSoldierCount;
    float beatenAt;
    FightCaptions? captions;

    /// <summary>The number of soldiers lost between the last two calls of <see cref="Refresh"/>.</summary>
    public int HurtSoldierCount { get; private set; }

    /// <summary>The top of the flagpole, in the battle's scene.</summary>
    public Vector3 Top =>
        mTeam is null ? default : mTeam.ShowPos + new Vector3(0, Team.FlagHeight * mTeam.ShowScale, 0);

    /// <summary>
    /// The current position of the sign on the canvas. It can differ from <see cref="PreferredPosition"/>, for example
    /// when other signs are in the way.
    /// </summary>
    public Vector2 Position
    {
        get => ((CanvasRect)Transform).AnchoredPosition;
        set => ((CanvasRect)Transform).AnchoredPosition = value;
    }

    public Vector2 PreferredPosition { get; private set; }
    bool IsBeaten => CurSoldierCount == 0;
    public ScreenSide Side => mTeam?.showDirection ?? default;

    /// <param name="teamBefore">The team as it was before the battle.</param>
    /// <param name="captions">The captions of the team's side.</param>
    public void Init(Team team, TeamData? teamBefore, FightCaptions captions)
    {
        this.captions = captions;
        Layouts.Bind(this, Owner);
        mTeam = team;
        mCaption.SetActive(false);
        team.On<int>(Team.TEAM_EVENT_USE_SKILL, id =>
        {
            var skill = id.ToString(System.Globalization.CultureInfo.InvariantCulture);
            if (Tables.Get<SkillInfoSerializer>()?.GetSkillInfoById(skill) is { } row)
                ShowUsedSkill(API.Text.GetUIString(row.Name));
        });
        team.On<string>(Team.TEAM_EVENT_USE_FREETALENT, talent => ShowUsedSkill(API.Text.GetNameString(talent)));
        initialSoldiers = team.TeamSoldierCount;
        CurSoldierCount = initialSoldiers;
        mHeroBtn.Clicked.Add(() =>
            API.UIService.Open<FightTeamStatePanelSvr>(new FightTeamStatePanelSvr.Arguments(team, teamBefore))
        );
        if (teamBefore is not null)
        {
            mHeroIcon.SetTexture(API.UITools.GetHeroPath(teamBefore.heroId));
            mKind.ChangeSprite(
                $"UI_Fight_Kind{Tables.Get<DSubSoldierTypeInfoSer>()?.GetSoldierType(teamBefore.subSoldierType)}"
            );
        }
        Refresh();
    }

    /// <summary>Updates the number of soldiers, and counts those who fell since the last call.</summary>
    public void Refresh()
    {
        if (mTeam is null)
            return;
        var now = mTeam.TeamSoldierCount;
        HurtSoldierCount = CurSoldierCount - now;
        if (now == 0 && CurSoldierCount > 0)
            beatenAt = Time.Now;
        if (now > 0)
            Owner.SetActive(true);
        CurSoldierCount = now;
        mBar.Value = initialSoldiers == 0 ? 0 : now / (float)initialSoldiers;
        mNum.text =
            now > 0
                ? now.ToString(System.Globalization.CultureInfo.InvariantCulture)
                : API.Text.GetUIString("FightTeamHead_GG");
        var showNames = API.Setting.ShowBattleNameState;
        mKind.Owner.SetActive(showNames && now > 0);
        // Mark a beaten team even when the player has hidden the names.
        mPlate.SetActive(showNames || now == 0);
        mNum.Owner.SetActive(showNames || now == 0);
    }

    public void Follow(Camera camera, Canvas canvas)
    {
        if (mTeam is null)
            return;
        if (FightMarks.ToCanvas(camera, canvas, Top) is { } canvasPosition)
            PreferredPosition = canvasPosition + offset;
        if (IsBeaten && Time.Now - beatenAt > showTime && !API.Setting.SuperBattleDebugMode)
            Owner.SetActive(false);
    }

    /// <summary>Shows the name of the skill or talent that the hero has used.</summary>
    void ShowUsedSkill(string name) => PlayDialog(name, showTime);

    /// <summary>Queues a sentence for the hero to say. Only one hero of a side speaks at a time.</summary>
    public void PlayDialog(string dialog, float seconds) => captions?.QueueCaption(this, dialog, seconds);

    /// <summary>
    /// Shows what the hero says, inside the screen and in front of the other signs. An empty text hides the caption.
    /// </summary>
    /// <param name="edge">Half the width of the battlefield on the canvas.</param>
    public void SetCaption(string text, float edge)
    {
        if (!Alive)
            return;
        var box = (CanvasRect)mCaption.Transform;
        var maxOffset = Math.Max(0, edge - box.Size.X / 2);
        box.AnchoredPosition = box.AnchoredPosition with
        {
            X = Math.Clamp(Position.X, -maxOffset, maxOffset) - Position.X,
        };
        mCaptionText.text = text;
        mCaption.SetActive(text.Length > 0);
        // Draw this sign over the others.
        Transform.IndexInParent = int.MaxValue;
    }

    /// <summary>
    /// Moves the caption below the hero, because the losses rise above. If it would hide another team's number of
    /// soldiers there, it moves above.
    /// </summary>
    public void PlaceCaption(List<FightTeamHead> signs)
    {
        if (!Alive)
            return;
        var box = (CanvasRect)mCaption.Transform;
        var above = box.Size.Y;
        var below = -((CanvasRect)Transform).Size.Y;
        foreach (var height in (ReadOnlySpan<float>)[below, above, below])
        {
            box.AnchoredPosition = box.AnchoredPosition with { Y = height };
            if (!signs.Exists(IsCaptionHiding))
                return;
        }
    }

    bool IsCaptionHiding(FightTeamHead other)
    {
        if (other == this || !other.Owner.Active)
            return false;
        Span<Vector3> captionCorners = stackalloc Vector3[4];
        Span<Vector3> plateCorners = stackalloc Vector3[4];
        ((CanvasRect)mCaption.Transform).GetCorners(captionCorners);
        ((CanvasRect)other.mPlate.Transform).GetCorners(plateCorners);
        // In both arrays, corner 0 is at the lower left and corner 2 at the upper right.
        return captionCorners[0].X < plateCorners[2].X
            && plateCorners[0].X < captionCorners[2].X
            && captionCorners[0].Y < plateCorners[2].Y
            && plateCorners[0].Y < captionCorners[2].Y;
    }
}
