namespace Ordovan.GameLogic.UI;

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
        if (value is not AssistInterCellData offer || Tables.Get<DAJEventSer>()?.Get(offer.eventID) is not { } task)
            return;
        var hasStamina = offer.hero.nStamina >= task.NeedStamina;
        mDesc.text = API.Text.GetUIString(task.Desc);
        mConsumeText.text = API.Text.GetUIString(
            "UI_HeroGPInter17", // "Stamina {0}, takes {1}"
            Wording.Cost((long)offer.hero.nStamina, task.NeedStamina),
            Wording.Duration(GetDuration(offer.hero, task))
        );
        var prices = task.NeedCapital.ConvertAll(price => new II_ItemInfo
        {
            ItemName = price.ItemName == "Silver" ? (int)CapitalType.CAPITAL_SILVER : (int)CapitalType.CAPITAL_COPPRE,
            ItemVaule = OfficerSkills.Reduce(price.ItemVaule, GetStrength(offer.hero, OfficerSkills.Thrift)),
        });
        var hasBoom = API.Role.CityBoom >= task.NeedBoom;
        var hasStability = API.Role.CityStable >= task.NeedStable;
        var costs = prices.ConvertAll(HeroCosts.FormatPrice);
        if (task.NeedBoom > 0)
            costs.Add(API.Text.GetUIString("UI_Officer_Boom", Wording.Cost(API.Role.CityBoom, task.NeedBoom)));
        if (task.NeedStable > 0)
            costs.Add(API.Text.GetUIString("UI_Officer_Order", Wording.Cost(API.Role.CityStable, task.NeedStable)));
        mCostText.text = string.Join("   ", costs);
        mBtnAction.Interactable =
            task.CanSend == 1 || hasStamina && hasBoom && hasStability && prices.TrueForAll(HeroCosts.CanPay);
    }

    /// <summary>Returns how long this officer needs for a task, in seconds.</summary>
    public static int GetDuration(General hero, DAJEventInfo task) =>
        OfficerSkills.Reduce(task.NeedTime, GetStrength(hero, OfficerSkills.Diligence));

    static int GetStrength(General hero, int skill) =>
        API.DataService.Running<HeroAssistDataService>()?.GetStrength(hero, skill, hero.CurOfficer) ?? 0;
}
