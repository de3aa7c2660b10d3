namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until logging in is rewarded beyond the first week.</summary>
public sealed class LoginActivityPanelService : ShellService
{
    /// <summary>What is asked for with the message of login rewards, which several windows share.</summary>
    public enum CS_LOGIN_REWARD
    {
        CS_LOGIN_REWARD_LIST, CS_LOGIN_REWARD_GET, CS_LOGIN_WEEK_REWARD_LIST, CS_LOGIN_WEEK_REWARD_GET, CS_LOGIN_PAY_REWARD_LIST, CS_LOGIN_PAY_REWARD_GET,
        CS_LOGIN_FB_REWARD_GET, CS_LOGIN_FB_REWARD_ACTIVE, CS_ONE_WEEK_REWARD_LIST, CS_ONE_WEEK_REWARD_GET, CS_ONE_MONTY_REWARD_LIST, CS_ONE_MONTY_REWARD_GET,
        CS_LEVELUP_REWARD_LIST, CS_LEVELUP_REWARD_GET,
    }

    public enum SC_LOGIN_REWARD
    {
        SC_LOGIN_REWARD_LIST, SC_LOGIN_REWARD_GET, SC_LOGIN_WEEK_REWARD_LIST, SC_LOGIN_WEEK_REWARD_GET, SC_LOGIN_PAY_REWARD_LIST, SC_LOGIN_PAY_REWARD_GET,
        SC_LOGIN_PAY_REWARD_NOTIFY, SC_LOGIN_FB_REWARD_GET, SC_ONE_WEEK_REWARD_LIST, SC_ONE_WEEK_REWARD_GET, SC_ONE_MONTY_REWARD_LIST, SC_ONE_MONTY_REWARD_GET,
        SC_LEVELUP_REWARD_LIST, SC_LEVELUP_REWARD_GET,
    }
}
