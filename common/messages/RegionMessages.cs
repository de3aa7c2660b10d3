namespace Common;

/// <summary>
/// Answers about who holds an area of the map, and about the relations of the player's alliance. The messages about the
/// regions of a city are <see cref="CS_UNLOCK_SUB_MSG"/> and <see cref="SC_UNLOCK_SUB_MSG"/>.
/// </summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_REGION)]
public enum RegionAnswers
{
    /// <summary>Not in use: lists the holders of areas.</summary>
    SC_SUB_MSG_QUERY_REGIONS = 1,

    /// <summary>An area has a new holder or none any more: <see cref="AreaHolder"/>.</summary>
    SC_SUB_MSG_UPDATE_REGION = 2,

    /// <summary>Lists all relations of the player's alliance: <see cref="RelationChanges"/>.</summary>
    SC_SUB_MSG_INIT_RELATION = 5,

    /// <summary>Relations that have changed: <see cref="RelationChanges"/>.</summary>
    SC_SUB_MSG_UPDATE_RELATION = 6,
}
