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
    enum SortOrder
    {
        Level = 1,

        /// <summary>The heroes are sorted by their politics.</summary>
        Policy = 2,

        /// <summary>The heroes are sorted by how useful their skills are in the post.</summary>
        Fit = 3,
    }

    SortOrder sortOrder = SortOrder.Fit;

    /// <summary>The post that the player fills.</summary>
    public HeroAssistDef.OfficerType Post { get; private set; }

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mScroll.SetCellClass<AssistChoiceCell>();
        mOrder.OnNotifyToggleOnEvent.Add(tab =>
        {
            sortOrder = (SortOrder)tab.ToggleIndex;
            Refresh();
        });
        mScroll.On<General>(ON_CLICK_HIRE, hero => Raise(ON_CLICK_HIRE, hero));
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        Post = varStore?.Get<AssistChoicePanelService.Arguments>()?.Post ?? default;
        mTitle.text = API.Text.GetNameString(Post.ToString());
        Refresh();
    }

    public void Refresh()
    {
        var officers = (API.DataService.Running<GeneralInfoService>()?.GetGeneralAll() ?? [])
            .Where(static hero => hero.AssistJob == HeroAssistDef.AssistJobType.AJT_OFFICER)
            .OrderBy(static hero => GeneralInfoService.GetDutyText(hero) is not null)
            .ThenByDescending(hero =>
                sortOrder switch
                {
                    SortOrder.Level => hero.AJLevel,
                    SortOrder.Policy => hero.Policy,
                    _ => GetScore(hero),
                }
            )
            .ThenByDescending(static hero => hero.Policy)
            .ThenByDescending(static hero => hero.AJLevel)
            .ToList();
        mTipNone.SetActive(officers.Count == 0);
        mScroll.Fill(officers);
    }

    /// <summary>
    /// Returns how much the hero's skills are worth for this post: the sum of their levels, each times the skill's
    /// importance there.
    /// </summary>
    int GetScore(General hero) =>
        AssistSkillItemData
            .Of(hero)
            .Sum(skill =>
                skill.level * (skill.Row?.SuitableOfficer.Find(fit => fit.ItemName == (int)Post)?.ItemVaule ?? 0)
            );
}
