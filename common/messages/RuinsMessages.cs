namespace Common;

/// <summary>
/// Orders about the ruins, which open twice a day for a battle. Players join it by moving their main city there, with
/// <see cref="C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_RUINS"/>.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_RUINS)]
public enum CS_SUB_MSG_RUINS
{
    /// <summary>Not in use: asks for the state of the ruins.</summary>
    CS_SUB_MSG_RUINS_QUERY = 1,

    /// <summary>Removes the red point of the ruins, because the player has opened their tab.</summary>
    CS_SUB_MSG_CANCEL_REDPOINT = 2,

    /// <summary>
    /// Collects the reward for the exploit that the player has earned in the ruins today. In spite of the name, the
    /// reward of the day's task is collected with <see cref="CS_TaskSubMsg.CS_TASK_SUB_SUBMIT"/>.
    /// </summary>
    CS_SUB_MSG_OBTAIN_TODAY_TASK_REWARD = 5,

    /// <summary>Not in use: collects the reward of a task about exploit.</summary>
    CS_SUB_MSG_OBTAIN_EXPLOIT_TASK_REWARD = 6,
}

/// <summary>The kind of war in which exploit was won.</summary>
public enum ExploitDataType
{
    /// <summary>Not in use by this server: exploit from a declared war between alliances.</summary>
    EXPLOIT_TYPE_DECL_WAR = 0,

    /// <summary>The exploit was won in the ruins.</summary>
    EXPLOIT_TYPE_RUINS = 1,

    /// <summary>Not in use by this server: exploit from the war for a famous city.</summary>
    EXPLOIT_TYPE_SCITY_WAR = 2,
}
