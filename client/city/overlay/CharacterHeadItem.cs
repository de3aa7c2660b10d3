namespace Ordovan.GameLogic.UI;

public delegate void OnCharacterHeadlick(CharacterType characterType, int NpcID);

/// <summary>The content of the sign above a person in the city.</summary>
/// <param name="Hero">The name above an army: that of its hero, or of the player who sent it. Null for other
/// people.</param>
/// <param name="HeroPicture">The path of the hero's picture.</param>
public sealed record PersonSign(PathingObject Walker, string? Hero, string HeroPicture);

/// <summary>
/// The sign above a person in the city. It shows the person's name, the picture of a hero who leads an army, or a mark
/// if the person has an affair for the player to decide. A red point, or a bubble at the guard of a region, shows that
/// the player can do something there.
/// </summary>
[Layout("CharacterTempItem")]
public sealed class CharacterHeadItem : BaseHeadItem
{
    const float NameMargin = 22;
    const int CastleLevelForRedPoints = 3;

    [Child("Task")]
    SceneObject mTaskRoot = null!;

    [Child("Task/TaskIcon")]
    CButton button = null!;

    /// <summary>
    /// The sign with the person's name. The layout calls it "UnLock", but it isn't only for the guards of regions, whom
    /// the player beats to unlock land. Only armies, and people who can have affairs, have other signs.
    /// </summary>
    [Child("UnLock")]
    SceneObject mUnLockRoot = null!;

    [Child("UnLock/Name")]
    CButton mUnLockHeadBtn = null!;

    [Child("UnLock/Name/Name")]
    CText mUnLockNpcName = null!;

    [Child("UnLock/Name/Red")]
    SceneObject mWaits = null!;

    [Child("Formation")]
    CButton mFormationBtn = null!;

    [Child("Formation/Mask/HeadIcon")]
    CPhotoImage HeadIcon = null!;

    Hint heroName = null!;
    OnCharacterHeadlick? mHeadClick;
    PathingObject? walker;
    bool isIntroduced;
    RedPointType waitingRedPoint;
    SceneObject[] parts = [];

    public void RegisterCallBack(OnCharacterHeadlick? call) => mHeadClick = call;

    protected override ReadOnlySpan<SceneObject> Parts => parts;
    protected override bool HasPriority => base.HasPriority || button.Owner.Active;
    protected override RedPointType WaitingRedPoint => waitingRedPoint;

    /// <summary>
    /// Returns whether to hide the sign: while the menu of a building is open, if the person isn't introduced yet, or
    /// if just a name would cover the timer of a building or a hint. The sign of a region's guard only reaches a timer
    /// when it has moved out of the way of the main screen's bars, so it is hidden there too.
    /// </summary>
    protected override bool ShouldHide(Rect area) =>
        !isIntroduced
        || API.UIService.StateRunning<BuildFunctionPanelService>()
        || (!HasPriority || walker is UnLockObject) && BuildHeadItem.HasTimerIn(area)
        || base.ShouldHide(area);

    protected override void OnButtonsBound()
    {
        heroName = mFormationBtn.Owner.Add<Hint>();
        parts = [mUnLockHeadBtn.Owner, mFormationBtn.Owner, button.Owner, mIconRoot];
        foreach (var clickable in new CButton[] { button, mUnLockHeadBtn, mFormationBtn })
            clickable.Clicked.Add(OnIcon);
    }

    protected override void OnIcon()
    {
        if (walker is { Alive: true })
            mHeadClick?.Invoke(walker.GetCharacterType(), walker.GetNpcID());
    }

    public override void OnStart()
    {
        base.OnStart();
        if (mRoot is null)
            return;
        Subscriptions.Follow(RolePropertyManager.MAINCITYLEVEL, UpdateIntroduction);
        Subscriptions.Listen(EventDefine.OnWorldTrendChange, _ => UpdateIntroduction());
        // Draw this sign behind those of buildings, which are more important.
        SetFirst();
        UpdatePos();
    }

    public override void OnShow(VarStore? varstore)
    {
        base.OnShow(varstore);
        if (varstore?.Get<PersonSign>() is not { } sign)
            return;
        var person = sign.Walker;
        walker = person;
        mTaskRoot.SetActive(person is TaskObject);
        button.Owner.SetActive(person is TaskObject { Affair: not null });
        mFormationBtn.Owner.SetActive(sign.Hero is not null);
        mUnLockRoot.SetActive(sign.Hero is null && person is not TaskObject);
        if (sign.Hero is not null)
        {
            heroName.text = API.Text.GetNameString(sign.Hero);
            if (sign.HeroPicture.Length > 0)
                HeadIcon.SetTexture(sign.HeroPicture);
        }
        SetIcon(BuildingWindows.Data?.GetInnerCityStateDisplayInfo(person.GetNpcID())?.ShowIcon);
        waitingRedPoint = GetRedPoint(person);
        mWaits.SetActive(false);
        UpdateIntroduction();
    }

    public override void Destroy()
    {
        mHeadClick = null;
        walker = null;
        waitingRedPoint = RedPointType.NONE;
        base.Destroy();
    }

    static string NameOf(PathingObject person) =>
        person switch
        {
            ChallengeObject { Row: { } row } => API.Role.MainCityLevel < row.OpenCastleLv
                ? API.Text.GetUIString("Challenge_From", API.Text.GetUIString(row.UIChallengeName))
                : API.Text.GetUIString(row.UIChallengeName),
            UnLockObject guard => Wording.Level(API.Text.GetNameString(guard.NpcName), guard.NpcLevel),
            _ => API.Text.GetNameString(person.npcInfo?.Name ?? ""),
        };

    void UpdateIntroduction()
    {
        if (walker is not { Alive: true })
            return;
        isIntroduced = Introductions.IsIntroduced(walker);
        if (mUnLockRoot.ActiveSelf)
            ShowName(NameOf(walker));
        if (waitingRedPoint != RedPointType.NONE)
            ShowWaiting();
    }

    void ShowName(string name)
    {
        mUnLockNpcName.text = name;
        if (mUnLockHeadBtn.Owner.Transform is CanvasRect box)
            box.Size = box.Size with { X = mUnLockNpcName.preferredWidth + NameMargin };
    }

    /// <summary>Returns the red point which shows that something is waiting at this person.</summary>
    static RedPointType GetRedPoint(PathingObject person) =>
        person switch
        {
            UnLockObject => RedPointType.RED_TYPE_UNLOCK_AREA,
            BattleArenaObject => RedPointType.RED_TYPE_BATTLEARENA,
            TrainGeneralObject => RedPointType.RED_TYPE_TRAINGENERAL,
            RuinsBattleObject => RedPointType.RED_TYPE_RUINSBATTLE,
            ChallengeObject challenge => ChallengeFlagRedPoint.TypeOf(challenge.ChallengeType),
            _ => RedPointType.NONE,
        };

    public override void ShowWaiting()
    {
        // Guards show their bubble from the beginning. All other people show no red point until a new player's castle
        // has reached a certain level.
        var isGuard = walker is UnLockObject;
        var isVisible =
            API.RedPoint.GetRedResult(waitingRedPoint)
            && (isGuard || API.Role.MainCityLevel >= CastleLevelForRedPoints);
        (isGuard ? mIconRoot : mWaits).SetActive(isVisible);
    }
}
