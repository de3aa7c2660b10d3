namespace Common;

/// <summary>Older names for the purchases that pay out rewards in steps.</summary>
public enum WelfareType
{
    Invest1 = PayoutKind.SmallPlan,
    Invest2 = PayoutKind.GreatPlan,
    Foundation = PayoutKind.GrowthFund,
    FirstCharge = PayoutKind.FirstPurchase,
}
