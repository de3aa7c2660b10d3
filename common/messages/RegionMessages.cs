namespace Common;

/// <summary>Whose an area of the map is, and how alliances stand to that of the player.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_REGION)]
public enum RegionAnswers
{
    SC_SUB_MSG_QUERY_REGIONS = 1,
    /// <summary>An area has another holder: the area, his id, his alliance.</summary>
    SC_SUB_MSG_UPDATE_REGION = 2,
    /// <summary>All alliances with a tie to that of the player, each with its kind.</summary>
    SC_SUB_MSG_INIT_RELATION = 5,
    /// <summary>Those whose tie has changed.</summary>
    SC_SUB_MSG_UPDATE_RELATION = 6,
}
