namespace Common;

/// <summary>Talents of a hero. Each begins with his id.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_TALENT_TREE)]
public enum TalentOrders
{
    /// <summary>Raises one: tree, talent.</summary>
    CS_SUB_MSG_LEVEL_UP_POINT = 0,
    /// <summary>Begins anew.</summary>
    CS_SUB_MSG_CLEAR_ALL_TREE = 1,
    /// <summary>What he has: tree, or -1 for all.</summary>
    CS_SUB_MSG_QUERY_TREE_INFO = 2,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_TALENT_TREE)]
public enum TalentAnswers
{
    SC_SUB_MSG_LEVEL_UP_POINT = 0,
    SC_SUB_MSG_CLEAR_ALL_TREE = 1,
    SC_SUB_MSG_QUERY_TREE_INFO = 2,
}

/// <summary>Talents that heroes learn from books.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_TALENT_BOOK)]
public enum TalentBookOrders
{
    /// <summary>Hero, place, book.</summary>
    CS_TALENT_BOOK_LEARN = 0,
    /// <summary>What a hero has learned so: hero.</summary>
    CS_TALENT_BOOK_QUERY = 1,
    /// <summary>Hero, place.</summary>
    CS_TALENT_BOOK_FORGET = 2,
    /// <summary>How many heroes know each book.</summary>
    CS_TALENT_BOOK_LEARNT_QUERY = 3,
    /// <summary>Who knows one: book.</summary>
    CS_TALENT_BOOK_HERO_QUERY = 4,
    /// <summary>Whether a hero has room and the player a book: hero.</summary>
    CS_TALENT_BOOK_HERO_CAN_LEARN_QUERY = 5,
    /// <summary>How many talents of each quality heroes know.</summary>
    CS_TALENT_BOOK_HERO_TALENT_AMOUNT_QUERY = 6,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_TALENT_BOOK)]
public enum TalentBookAnswers
{
    SC_TALENT_BOOK_LEARN = 0,
    SC_TALENT_BOOK_QUERY = 1,
    SC_TALENT_BOOK_FORGET = 2,
    SC_TALENT_BOOK_LEARNT_QUERY = 3,
    SC_TALENT_BOOK_HERO_QUERY = 4,
    SC_TALENT_BOOK_HERO_CAN_LEARN_QUERY = 5,
    SC_TALENT_BOOK_HERO_TALENT_AMOUNT_QUERY = 6,
}
