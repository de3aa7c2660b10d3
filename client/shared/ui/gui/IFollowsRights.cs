namespace Ordovan.Core.Interface;

/// <summary>
/// A window that all members of an alliance see, but that offers some of them more. <see cref="IPanel"/> has that shown anew when the
/// player's rights change: he can lose his office at any time. What only officers see says so by AllianceWindowService.Right.
/// </summary>
public interface IFollowsRights
{
    void ShowRights();
}
