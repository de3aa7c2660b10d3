namespace Ordovan.GameLogic.UI;

/// <summary>A task that an officer is offered.</summary>
/// <param name="eventRow">The index of the task among those that the hero is offered.</param>
public sealed record AssistInterCellData(int eventID, General hero, int eventRow) : IRowAbout
{
    object IRowAbout.About => (hero.strUID, eventID, eventRow);
}

/// <summary>A row with a task for an officer, and what it costs.</summary>
[Layout("AssistInterCell")]
public sealed class AssistInterCell : ScrollCellBase
{
    /// <summary>
    /// Raised when the player gives a task to an officer. Values: the hero's object index and the index of the offered
    /// task.
    /// </summary>
    public const int ONCLICK_ASSISTINTER = 1234;

    [Child("Desc")]
    CText mDesc = null!;

    [Child("Consume")]
    CText mConsumeText = null!;

    [Child("Cost")]
    CText mCostText = null!;

    [Child("BtnAction")]
    CButton mBtnAction = null!;

    public override void Init()
    {
        base.Init();
        mBtnAction.Clicked.Add(() =>
        {
            if (m_data is AssistInterCellData offer)
                Raise(ONCLICK_ASSISTINTER, offer.hero.objIndex, offer.eventRow);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not AssistInterCellData offer || Tables.Get<DAJEventSer>()?.Get(offer.eventID) is not { } work)
            return;
        var hasStamina = offer.hero.nStamina >= work.NeedStamina;
        mDesc.text = API.Text.GetUIString(work.Desc);
        mConsumeText.text = API.Text.GetUIString(
            "UI_HeroGPInter17",
            Wording.Cost((long)offer.hero.nStamina, work.NeedStamina),
            API.UITools.GetTimeContent2(TimeOf(offer.hero, work))
        );
        var prices = work.NeedCapital.ConvertAll(price => new II_ItemInfo
        {
            ItemName = price.ItemName == "Silver" ? (int)CapitalType.CAPITAL_SILVER : (int)CapitalType.CAPITAL_COPPRE,
            ItemVaule = OfficerSkills.Reduce(price.ItemVaule, StrengthOf(offer.hero, OfficerSkills.Thrift)),
        });
        var hasBoom = API.Role.CityBoom >= work.NeedBoom;
        var hasOrder = API.Role.CityStable >= work.NeedStable;
        var parts = prices.ConvertAll(HeroCosts.FormatPrice);
        if (work.NeedBoom > 0)
            parts.Add(API.Text.GetUIString("UI_Officer_Boom", Wording.Cost(API.Role.CityBoom, work.NeedBoom)));
        if (work.NeedStable > 0)
            parts.Add(API.Text.GetUIString("UI_Officer_Order", Wording.Cost(API.Role.CityStable, work.NeedStable)));
        mCostText.text = string.Join("   ", parts);
        mBtnAction.Interactable =
            work.CanSend == 1 || hasStamina && hasBoom && hasOrder && prices.TrueForAll(HeroCosts.CanPay);
    }

    /// <summary>Returns how long this officer needs for a task, in seconds.</summary>
    public static int TimeOf(General hero, DAJEventInfo work) =>
        OfficerSkills.Reduce(work.NeedTime, StrengthOf(hero, OfficerSkills.Diligence));

    static int StrengthOf(General hero, int skill) =>
        API.DataService.Running<HeroAssistDataService>()?.StrengthOf(hero, skill, hero.CurOfficer) ?? 0;
}
