namespace Ordovan.GameLogic.UI;

public delegate void OnCharacterHeadlick(CharacterType characterType, int NpcID);

/// <summary>
/// Over somebody in the city: who it is, a mark when he has an affair to decide, and a red point or a guard's bubble when something waits there.
/// </summary>
[Layout("CharacterTempItem")]
public sealed class CharacterHeadItem : BaseHeadItem
{
    const float NameMargin = 22;
    const int SettledCastle = 3;

    [Child("Task")] SceneObject mTaskRoot = null!;
    [Child("Task/TaskIcon")] CButton button = null!;
    [Child("UnLock")] SceneObject mUnLockRoot = null!;
    [Child("UnLock/Name")] CButton mUnLockHeadBtn = null!;
    [Child("UnLock/Name/Name")] CText mUnLockNpcName = null!;
    [Child("UnLock/Name/Red")] SceneObject mWaits = null!;
    [Child("Formation")] CButton mFormationBtn = null!;
    [Child("Formation/Mask/HeadIcon")] CPhotoImage HeadIcon = null!;

    Hint heroName = null!;
    OnCharacterHeadlick? mHeadClick;
    PathingObject? walker;
    bool known;
    RedPointType waiting;
    SceneObject[] parts = [];

    public void RegisterCallBack(OnCharacterHeadlick? call) => mHeadClick = call;

    protected override ReadOnlySpan<SceneObject> Parts => parts;
    protected override bool Important => base.Important || button.Owner.Active;
    protected override RedPointType Waiting => waiting;
    /// <summary>People walk through the menu of a building, and stand before those at which somebody works.</summary>
    protected override bool StepsAside(Rect area) => !known || API.UIService.StateRunning<BuildFunctionPanelService>()
        || !Important && BuildHeadItem.CountsAt(area) || base.StepsAside(area);

    protected override void OnBound()
    {
        heroName = mFormationBtn.Owner.Add<Hint>();
        parts = [mUnLockHeadBtn.Owner, mFormationBtn.Owner, button.Owner, mIconRoot];
        foreach (var click in (CButton[])[button, mUnLockHeadBtn, mFormationBtn]) click.Clicked.Add(OnIcon);
    }

    protected override void OnIcon()
    {
        if (walker is { Alive: true }) mHeadClick?.Invoke(walker.GetCharacterType(), walker.GetNpcID());
    }

    public override void OnStart()
    {
        base.OnStart();
        if (mRoot is null) return;
        Subscriptions.Follow(RolePropertyManager.MAINCITYLEVEL, Introduce);
        Subscriptions.Listen(EventDefine.OnWorldTrendChange, _ => Introduce());
        // Buildings' signs are more important.
        SetFirst();
        UpdatePos();
    }

    /// <summary>The walker, and for one that leads an army the name and the picture of its hero.</summary>
    public override void OnShow(VarStore? varstore)
    {
        base.OnShow(varstore);
        if (varstore is null || varstore.GetCount() == 0 || varstore.GetObject(0) is not PathingObject who) return;
        walker = who;
        var led = varstore.GetCount() > 2;
        mTaskRoot.SetActive(who is TaskObject);
        button.Owner.SetActive(who is TaskObject { HaskTask: true });
        mFormationBtn.Owner.SetActive(led);
        mUnLockRoot.SetActive(!led && who is not TaskObject);
        if (led)
        {
            heroName.text = API.Text.GetNameString(varstore.GetString(1));
            if (varstore.GetString(2) is { Length: > 0 } picture) HeadIcon.SetTexture(picture);
        }
        SetIcon(BuildingWindows.Data?.GetInnerCityStateDisplayInfo(who.GetNpcID())?.ShowIcon);
        waiting = WaitingAt(who);
        mWaits.SetActive(false);
        Introduce();
    }

    public override void Destroy()
    {
        (mHeadClick, walker, waiting) = (null, null, RedPointType.NONE);
        base.Destroy();
    }

    static string NameOf(PathingObject who) => who switch
    {
        ChallengeObject { Row: { } row } => API.Role.MainCityLevel < row.OpenCastleLv
            ? API.Text.GetUIString("Challenge_From", API.Text.GetUIString(row.UIChallengeName)) : API.Text.GetUIString(row.UIChallengeName),
        UnLockObject guard => Wording.Level(API.Text.GetNameString(guard.NpcName), guard.NpcLevel),
        _ => API.Text.GetNameString(who.npcInfo?.Name ?? ""),
    };

    void Introduce()
    {
        if (walker is not { Alive: true }) return;
        known = Introductions.Knows(walker);
        if (mUnLockRoot.ActiveSelf) ShowName(NameOf(walker));
        if (waiting != RedPointType.NONE) ShowWaiting();
    }

    void ShowName(string name)
    {
        mUnLockNpcName.text = name;
        if (mUnLockHeadBtn.Owner.Transform is CanvasRect box) box.Size = box.Size with { X = mUnLockNpcName.preferredWidth + NameMargin };
    }

    /// <summary>The red point that says that something waits there.</summary>
    static RedPointType WaitingAt(PathingObject who) => who switch
    {
        UnLockObject => RedPointType.RED_TYPE_UNLOCK_AREA,
        BattleArenaObject => RedPointType.RED_TYPE_BATTLEARENA,
        TrainGeneralObject => RedPointType.RED_TYPE_TRAINGENERAL,
        RuinsBattleObject => RedPointType.RED_TYPE_RUINSBATTLE,
        ChallengeObject challenge => challenge.ChallengeType switch
        {
            1 => RedPointType.RED_TYPE_CGFOMATION,
            2 => RedPointType.RED_TYPE_CGGENERAL,
            3 => RedPointType.RED_TYPE_ELITE,
            4 => RedPointType.RED_TYPE_NEW_FOMATION,
            5 => RedPointType.RED_TYPE_RANK_FOMATION,
            _ => RedPointType.NONE,
        },
        _ => RedPointType.NONE,
    };

    public override void ShowWaiting()
    {
        // Challengers let a new lord settle in before they call.
        (walker is UnLockObject ? mIconRoot : mWaits)
            .SetActive(API.RedPoint.GetRedResult(waiting) && (walker is UnLockObject || API.Role.MainCityLevel >= SettledCastle));
    }
}
