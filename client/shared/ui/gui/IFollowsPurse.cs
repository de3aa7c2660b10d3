namespace Ordovan.Core.Interface;

/// <summary>
/// A window that shows a price, or how much the player has. <see cref="IPanel"/> has it shown anew whenever he has more or less of
/// anything: money, cards or resources. What he has chosen in it stays.
/// </summary>
public interface IFollowsPurse
{
    void Refresh();
}
