namespace Common;

/// <summary>Answers about who holds an area of the map, and about the relations of the player's alliance.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_REGION)]
public enum RegionAnswers
{
    /// <summary>Not in use.</summary>
    SC_SUB_MSG_QUERY_REGIONS = 1,

    /// <summary>An area has a new holder. Values: area, player id, alliance.</summary>
    SC_SUB_MSG_UPDATE_REGION = 2,

    /// <summary>
    /// Lists all relations of the player's alliance. Values: number of alliances, then for each: name, kind (1 friends,
    /// 2 enemies, 3 vassal, 4 liege).
    /// </summary>
    SC_SUB_MSG_INIT_RELATION = 5,

    /// <summary>
    /// Relations that have changed. Values: number of alliances, then for each: name, kind (0 for none).
    /// </summary>
    SC_SUB_MSG_UPDATE_RELATION = 6,
}
