using Ordovan.GameLogic.Scene.Fight;

namespace Ordovan.GameLogic.UI;

/// <summary>A team's hero and the soldiers that he still leads, on the pole of their flag.</summary>
public sealed class FightTeamHead : Component
{
    /// <summary>Its room on the canvas, in which no other one stands.</summary>
    public static readonly Vector2 Size = new(62, 94);

    /// <summary>Seconds for which a beaten hero can still be seen, and what a hero has used be read.</summary>
    readonly float showTime = Tolerant.Float(API.Text.GetGameConfigString("Battle_Head_Show_Time"));
    /// <summary>From the top of the pole to the middle of the sign.</summary>
    readonly Vector2 offset = Tolerant.Vector2(API.Text.GetGameConfigString("FightHeadPosOffset"));

    [Child("Head/Camp/Mask/Icon")] CPhotoImage mHeroIcon = null!;
    [Child("Head")] CButton mHeroBtn = null!;
    /// <summary>Of his soldiers.</summary>
    [Child("Kind")] CImage mKind = null!;
    [Child("Plate")] SceneObject mPlate = null!;
    [Child("Num")] CText mNum = null!;
    [Child("Bar")] Slider mBar = null!;
    [Child("Caption")] SceneObject mCaption = null!;
    [Child("Caption/Text")] CText mCaptionText = null!;

    Team? mTeam;
    int most, CurSoldierCount;
    float beatenAt;
    FightCaptions? captions;

    /// <summary>Lost since the last look.</summary>
    public int HurtSoldierCount { get; private set; }
    /// <summary>In the battle's scene: the top of the pole.</summary>
    public Vector3 Top => mTeam is null ? default : mTeam.ShowPos + new Vector3(0, Team.FlagHeight * mTeam.ShowScale, 0);
    /// <summary>On the canvas: where it stands, and where it would like to.</summary>
    public Vector2 At { get => ((CanvasRect)Transform).AnchoredPosition; set => ((CanvasRect)Transform).AnchoredPosition = value; }
    public Vector2 Wish { get; private set; }
    bool Beaten => CurSoldierCount == 0;
    public ScreenSide Side => mTeam?.showDirection ?? default;

    /// <param name="captions">Of its side.</param>
    public void Init(Team team, TeamData? data, FightCaptions captions)
    {
        this.captions = captions;
        Layouts.Bind(this, Owner);
        mTeam = team;
        mCaption.SetActive(false);
        team.AddEventListener(Team.TEAM_EVENT_USE_SKILL, e =>
        {
            var skill = ((e as BubbleEvent)?.data?.GetInt(0) ?? 0).ToString(System.Globalization.CultureInfo.InvariantCulture);
            if (API.Serial.GetSerializer<SkillInfoSerializer>()?.GetSkillInfoById(skill) is { } row) Say(API.Text.GetUIString(row.Name));
        });
        team.AddEventListener(Team.TEAM_EVENT_USE_FREETALENT, e => Say(API.Text.GetNameString((e as BubbleEvent)?.data?.GetString(0) ?? "")));
        most = CurSoldierCount = team.TeamSoldierCount;
        mHeroBtn.Clicked.Add(() => API.UIService.Open<FightTeamStatePanelSvr>(VarStores.Of(team, data)));
        if (data is not null)
        {
            mHeroIcon.SetTexture(API.UITools.GetHeroPath(data.heroId));
            mKind.ChangeSprite($"UI_Fight_Kind{DSerMgr.Ins.SubSoldierTypeInfoSer?.GetSoldierType(data.subSoldierType)}");
        }
        Refresh();
    }

    /// <summary>Counts who fell since the last time.</summary>
    public void Refresh()
    {
        if (mTeam is null) return;
        var now = mTeam.TeamSoldierCount;
        HurtSoldierCount = CurSoldierCount - now;
        if (now == 0 && CurSoldierCount > 0) beatenAt = Time.Now;
        // His men may be back on their feet.
        if (now > 0) Owner.SetActive(true);
        CurSoldierCount = now;
        mBar.Value = most == 0 ? 0 : now / (float)most;
        mNum.text = now > 0 ? now.ToString(System.Globalization.CultureInfo.InvariantCulture) : API.Text.GetUIString("FightTeamHead_GG");
        var names = API.Setting.ShowBattleNameState;
        mKind.Owner.SetActive(names && now > 0);
        // That he is beaten is said in any case.
        mPlate.SetActive(names || now == 0);
        mNum.Owner.SetActive(names || now == 0);
    }

    public void Follow(Camera camera, Canvas canvas)
    {
        if (mTeam is null) return;
        if (FightMarks.Place(camera, canvas, Top) is { } place) Wish = place + offset;
        if (Beaten && Time.Now - beatenAt > showTime && !API.Setting.SuperBattleDebugMode) Owner.SetActive(false);
    }

    /// <summary>What the hero has used.</summary>
    void Say(string what) => PlayDialog(what, showTime);

    public void PlayDialog(string dialog, float seconds) => captions?.Say(this, dialog, seconds);

    /// <summary>Nothing hides it, and it stays on the screen.</summary>
    /// <param name="edge">Half of the field's width.</param>
    public void Caption(string text, float edge)
    {
        if (!Alive) return;
        var box = (CanvasRect)mCaption.Transform;
        var most = Math.Max(0, edge - box.Size.X / 2);
        box.AnchoredPosition = box.AnchoredPosition with { X = Math.Clamp(At.X, -most, most) - At.X };
        mCaptionText.text = text;
        mCaption.SetActive(text.Length > 0);
        // Nothing covers it.
        Transform.Place = int.MaxValue;
    }

    /// <summary>What he says stands above him, and below where it would hide how many soldiers another one has.</summary>
    public void MakeRoom(List<FightTeamHead> all)
    {
        if (!Alive) return;
        var box = (CanvasRect)mCaption.Transform;
        var (above, below) = (box.Size.Y, -((CanvasRect)Transform).Size.Y);
        foreach (var place in (ReadOnlySpan<float>)[above, below, above])
        {
            box.AnchoredPosition = box.AnchoredPosition with { Y = place };
            if (!all.Exists(Hides)) return;
        }
    }

    bool Hides(FightTeamHead other)
    {
        if (other == this || !other.Owner.Active) return false;
        Span<Vector3> said = stackalloc Vector3[4], number = stackalloc Vector3[4];
        ((CanvasRect)mCaption.Transform).Corners(said);
        ((CanvasRect)other.mPlate.Transform).Corners(number);
        return said[0].X < number[2].X && number[0].X < said[2].X && said[0].Y < number[2].Y && number[0].Y < said[2].Y;
    }
}
