namespace Ordovan.GameLogic.UI;

/// <summary>Work that an officer offers to do.</summary>
/// <param name="eventID">The work, as an id in the table of officers' work.</param>
/// <param name="eventRow">The index of the offer among those of the officer.</param>
public sealed record AssistInterCellData(int eventID, General hero, int eventRow) : IRowAbout
{
    object IRowAbout.About => (hero.strUID, eventID, eventRow);
}

/// <summary>A row with work that an officer offers to do, and what it costs.</summary>
[Layout("AssistInterCell")]
public sealed class AssistInterCell : ScrollCellBase
{
    /// <summary>Raised with the row's data when the player accepts the offer.</summary>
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
        mBtnAction.Clicked.Add(() => Raise(ONCLICK_ASSISTINTER, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not AssistInterCellData offer || Tables.Get<DAJEventSer>()?.Get(offer.eventID) is not { } work)
            return;
        var hasStamina = offer.hero.nStamina >= work.NeedStamina;
        mDesc.text = API.Text.GetUIString(work.Desc);
        mConsumeText.text = API.Text.GetUIString(
            "UI_HeroGPInter17", // "Stamina {0}, takes {1}"
            Wording.Cost((long)offer.hero.nStamina, work.NeedStamina),
            Wording.Duration(GetDuration(offer.hero, work))
        );
        var prices = work.NeedCapital.ConvertAll(price => new II_ItemInfo
        {
            ItemName = (int)(Currencies.MoneyOf(price.ItemName) ?? CapitalType.CAPITAL_COPPRE),
            ItemVaule = OfficerSkills.Reduce(price.ItemVaule, GetStrength(offer.hero, OfficerSkills.Thrift)),
        });
        var isProsperous = API.Role.CityBoom >= work.NeedBoom;
        var isOrderly = API.Role.CityStable >= work.NeedStable;
        var costs = prices.ConvertAll(HeroCosts.FormatPrice);
        if (work.NeedBoom > 0)
            costs.Add(API.Text.GetUIString("UI_Officer_Boom", Wording.Cost(API.Role.CityBoom, work.NeedBoom)));
        if (work.NeedStable > 0)
            costs.Add(API.Text.GetUIString("UI_Officer_Order", Wording.Cost(API.Role.CityStable, work.NeedStable)));
        mCostText.text = string.Join("   ", costs);
        mBtnAction.Interactable =
            work.CanSend == TableFlag.Yes
            || hasStamina && isProsperous && isOrderly && prices.TrueForAll(HeroCosts.CanPay);
    }

    /// <summary>Returns how long this officer needs for the work, in seconds.</summary>
    public static int GetDuration(General hero, DAJEventInfo work) =>
        OfficerSkills.Reduce(work.NeedTime, GetStrength(hero, OfficerSkills.Diligence));

    static int GetStrength(General hero, int skill) =>
        API.DataService.Running<HeroAssistDataService>()?.GetStrength(hero, skill, hero.CurOfficer) ?? 0;
}
