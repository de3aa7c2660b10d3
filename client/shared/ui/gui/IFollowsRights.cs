namespace Ordovan.Core.Interface;

/// <summary>
/// A window that all members of an alliance can open, but that offers more to some of them. <see cref="IPanel"/> calls
/// <see cref="ShowRights"/> when the player's rights change, because they can lose their office at any time. Windows
/// that only officers can open use AllianceWindowService.Right instead.
/// </summary>
public interface IFollowsRights
{
    void ShowRights();
}
