namespace Ordovan.GameLogic.UI;

/// <summary>The window where the player chooses an officer for a post. Available heroes come first.</summary>
[Layout("AssistChoicePanel")]
public sealed class AssistChoicePanel : IPanel
{
    /// <summary>Raised with the hero to whom the player gives the post.</summary>
    public const int ON_CLICK_HIRE = 2001;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("UIFrame/btnClose")]
    CButton mBtnClose = null!;

    [Child("UIFrame/GPScroll")]
    LoopVerticalScrollRect mScroll = null!;

    [Child("UIFrame/TipNone")]
    SceneObject mTipNone = null!;

    [Child("UIFrame/Title")]
    CText mTitle = null!;

    [Child("UIFrame/Order")]
    CToggleGroup mOrder = null!;

    /// <summary>The sort orders. The values are the indices of the toggles.</summary>
    enum Order
    {
        Level = 1,
        Policy = 2,
        Fit = 3,
    }

    Order order = Order.Fit;

    public int Post { get; private set; }

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mScroll.SetCellClass<AssistChoiceCell>();
        mOrder.OnNotifyToggleOnEvent.Add(tab =>
        {
            order = (Order)tab.ToggleIndex;
            Refresh();
        });
        mScroll.On<General>(ON_CLICK_HIRE, hero => Raise(ON_CLICK_HIRE, hero));
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        Post = varStore?.Get<int>() ?? 0;
        mTitle.text = API.Text.GetNameString(((HeroAssistDef.OfficerType)Post).ToString());
        Refresh();
    }

    public void Refresh()
    {
        var officers = (API.DataService.Running<GeneralInfoService>()?.GetGeneralAll() ?? [])
            .Where(static hero => hero.AssistJob == HeroAssistDef.AssistJobType.AJT_OFFICER)
            .OrderBy(static hero => GeneralInfoService.GetDutyText(hero) is not null)
            .ThenByDescending(hero =>
                order switch
                {
                    Order.Level => hero.AJLevel,
                    Order.Policy => hero.Policy,
                    _ => GetScore(hero),
                }
            )
            .ThenByDescending(static hero => hero.Policy)
            .ThenByDescending(static hero => hero.AJLevel)
            .ToList();
        mTipNone.SetActive(officers.Count == 0);
        mScroll.SetObjectsToFill(officers);
        mScroll.RefillCells();
    }

    /// <summary>Returns how much the hero's skills are worth for this post.</summary>
    int GetScore(General hero) =>
        AssistSkillItemData
            .Of(hero)
            .Sum(skill => skill.level * (skill.Row?.SuitableOfficer.Find(fit => fit.ItemName == Post)?.ItemVaule ?? 0));
}

/// <summary>A row with a hero who has learned to be an officer.</summary>
[Layout("AssistChoiceCell")]
public sealed class AssistChoiceCell : ScrollCellBase
{
    [Child("Head")]
    CPhotoImage mHead = null!;

    [Child("Name")]
    CText mName = null!;

    [Child("Policy")]
    CText mPolicy = null!;

    [Child("Skills")]
    LoopHorizontalScrollRect mSkills = null!;

    [Child("btnHire")]
    CButton mBtnHire = null!;

    [Child("btnHire/Text")]
    CText mHireText = null!;

    public override void Init()
    {
        base.Init();
        mSkills.SetCellClass<AssistSkillItemCell>();
        mBtnHire.Clicked.Add(() => Raise(AssistChoicePanel.ON_CLICK_HIRE, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not General hero)
            return;
        mHead.SetTexture(API.UITools.GetHeroPath(hero.strID));
        mName.text = Wording.Level(API.Text.GetNameString(hero.strID), hero.AJLevel);
        mPolicy.text = API.Text.GetUIString("UI_LearnGP_02", MathF.Ceiling(hero.Policy));
        mSkills.SetObjectsToFill(AssistSkillItemData.Of(hero));
        mSkills.RefillCells();
        var activity = GeneralInfoService.GetDutyText(hero);
        mBtnHire.Interactable = activity is null;
        mHireText.text = activity ?? API.Text.GetUIString("UI_HeroGPChoice02");
    }

    public override void Destroy()
    {
        mSkills.ClearCells(true);
        base.Destroy();
    }
}
