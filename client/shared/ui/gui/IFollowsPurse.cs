namespace Ordovan.Core.Interface;

/// <summary>
/// A window that shows a price or the player's possessions. <see cref="IPanel"/> refreshes it when the player's money,
/// cards or resources change, and when there is news about the era. The player's selections in the window must survive
/// that.
/// </summary>
public interface IFollowsPurse
{
    void Refresh();
}
