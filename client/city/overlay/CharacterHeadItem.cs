namespace Ordovan.GameLogic.UI;

public delegate void OnCharacterHeadlick(CharacterType characterType, int NpcID);

/// <summary>Over somebody in the city: who it is, a mark when he has an affair to decide, and a bubble when something waits there.</summary>
[Layout("CharacterTempItem")]
public sealed class CharacterHeadItem : BaseHeadItem
{
    const float NameMargin = 40, FarScale = 0.8f;
    const int IconSize = 44;

    readonly Subscriptions subscriptions = new();
    [Child("Ani_UI_1")] SceneObject ncUICurve = null!;
    [Child("Ani_UI_1/T/HeadIconBg")] SceneObject mIconRoot = null!;
    [Child("Ani_UI_1/T/HeadIconBg/Icon")] CButton mIcon = null!;
    [Child("Task")] SceneObject mTaskRoot = null!;
    [Child("Task/TaskIcon")] CButton button = null!;
    [Child("UnLock")] SceneObject mUnLockRoot = null!;
    [Child("UnLock/Name")] CButton mUnLockHeadBtn = null!;
    [Child("UnLock/Name/Name")] CText mUnLockNpcName = null!;
    [Child("UnLock/Level")] SceneObject mLevelRoot = null!;
    [Child("UnLock/Level/Level")] CText mUnLockNpcLevel = null!;
    [Child("Formation")] CButton mFormationBtn = null!;
    [Child("Formation/HeadBG/Mask/HeadIcon")] CPhotoImage HeadIcon = null!;
    [Child("Formation/Name/Name")] CText mHeroName = null!;

    OnCharacterHeadlick? mHeadClick;
    PathingObject? walker;
    RedPointType waiting;
    bool bound;

    public void RegisterCallBack(OnCharacterHeadlick? call) => mHeadClick = call;

    public override void OnStart()
    {
        base.OnStart();
        if (mRoot is null) return;
        if (!bound)
        {
            bound = true;
            Layouts.Bind(this, mRoot.Owner);
            foreach (var click in (CButton[])[mIcon, button, mUnLockHeadBtn, mFormationBtn])
                click.Clicked.Add(() => { if (walker is { Alive: true }) mHeadClick?.Invoke(walker.GetCharacterType(), walker.GetNpcID()); });
        }
        mIconRoot.SetActive(false);
        // Buildings' signs are more important.
        SetFirst();
        UpdatePos();
        subscriptions.Listen(EventDefine.OnRedPointChange, OnRedPointChange);
        subscriptions.Listen(EventDefine.CityViewDistance_Change, OnInnerViewChange);
        OnInnerViewChange(null);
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
        mLevelRoot.SetActive(who is UnLockObject);
        if (led)
        {
            mHeroName.text = API.Text.GetNameString(varstore.GetString(1));
            if (varstore.GetString(2) is { Length: > 0 } picture) HeadIcon.SetTexture(picture);
        }
        else if (who is not TaskObject) ShowName(who switch { UnLockObject guard => guard.NpcName, ChallengeObject challenge => challenge.ChallengeName, _ => who.npcInfo?.Name ?? "" });
        if (who is UnLockObject { NpcLevel: var level }) mUnLockNpcLevel.text = level.ToString();
        InitIcon();
        waiting = WaitingAt(who);
        if (waiting != RedPointType.NONE) mIconRoot.SetActive(API.RedPoint.GetRedResult(waiting));
    }

    public override void Destroy()
    {
        subscriptions.End();
        (mHeadClick, walker, waiting) = (null, null, RedPointType.NONE);
        base.Destroy();
    }

    void ShowName(string key)
    {
        mUnLockNpcName.text = API.Text.GetNameString(key);
        if (mUnLockHeadBtn.Owner.Transform is CanvasRect box) box.Size = box.Size with { X = mUnLockNpcName.preferredWidth + NameMargin };
    }

    void InitIcon()
    {
        if (mIcon.Owner.Get<CImage>() is not { } image || BuildingWindows.Data?.GetInnerCityStateDisplayInfo(walker!.GetNpcID()) is not { } row) return;
        image.ChangeSprite(row.ShowIcon);
        API.UITools.AdjustRectEnclosure(image, IconSize);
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

    void OnRedPointChange(ObjectEvent e)
    {
        if (waiting != RedPointType.NONE && e.data is { } args && (RedPointType)args.GetInt(0) == waiting) mIconRoot.SetActive(args.GetBool(1));
    }

    void OnInnerViewChange(ObjectEvent? e) => ncUICurve.Transform.LocalScale = new(API.Setting.InnerViewDistance ? FarScale : 1);
}
