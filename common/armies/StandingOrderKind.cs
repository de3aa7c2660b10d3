using static Common.AutoArmyState;
using static Common.MarchType;

namespace Common;

/// <summary>A kind of standing order, which an army carries out in one march after the other.</summary>
/// <param name="State">The kind in the table of the player's standing orders.</param>
/// <param name="Order">The purpose with which the player gives the order. No army marches for it.</param>
/// <param name="March">The purpose of the marches that carry the order out.</param>
public sealed record StandingOrderKind(AutoArmyState State, MarchType Order, MarchType March)
{
    /// <summary>The text key of the message that standing orders need a privilege.</summary>
    public const string NoPrivilege = "ui_form_auto_defend_4"; // "Armies only march by themselves with standing orders or a…"

    static readonly StandingOrderKind[] all =
    [
        new(AS_DEFEND, PURPOSE_TYPE_AUTO_DEFEND, PURPOSE_TYPE_Defend),
        new(AS_SWEEP, PURPOSE_TYPE_AUTO_SAODANG, PURPOSE_TYPE_SWEEP),
        new(AS_FIGHT, PURPOSE_TYPE_AUTO_EXPEDITION, PURPOSE_TYPE_FIGHT),
    ];

    /// <summary>Returns the standing order with this purpose, or null if the player orders a single march.</summary>
    public static StandingOrderKind? Of(MarchType order) => Array.Find(all, kind => kind.Order == order);

    /// <summary>Returns the kind for a row of the player's standing orders, or null for AS_NONE.</summary>
    public static StandingOrderKind? Of(AutoArmyState state) => Array.Find(all, kind => kind.State == state);

    /// <summary>
    /// Returns the purpose for which an army marches after the player's order. Only standing orders have another one.
    /// </summary>
    public static MarchType MarchFor(MarchType order) => Of(order)?.March ?? order;
}
