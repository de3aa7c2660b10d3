namespace Common;

/// <summary>Orders about the talent trees of a hero.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_TALENT_TREE)]
public enum TalentOrders
{
    /// <summary>Raises a talent: <see cref="RaiseTalent"/>.</summary>
    CS_SUB_MSG_LEVEL_UP_POINT = 0,

    /// <summary>
    /// Resets the talents in all of a hero's trees, and gives the talent points back. Values: hero id.
    /// </summary>
    CS_SUB_MSG_CLEAR_ALL_TREE = 1,

    /// <summary>Asks for the hero's talents: <see cref="AskTalents"/>.</summary>
    CS_SUB_MSG_QUERY_TREE_INFO = 2,
}

/// <summary>Answers about talent trees.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_TALENT_TREE)]
public enum TalentAnswers
{
    /// <summary>A talent was raised: <see cref="RaisedTalent"/>.</summary>
    SC_SUB_MSG_LEVEL_UP_POINT = 0,

    /// <summary>
    /// The talents in the hero's trees were reset. No values. The client doesn't wait for this answer.
    /// </summary>
    SC_SUB_MSG_CLEAR_ALL_TREE = 1,

    /// <summary>The hero's talents in one tree: <see cref="HeroTalents"/>.</summary>
    SC_SUB_MSG_QUERY_TREE_INFO = 2,
}

/// <summary>Orders about talents that heroes learn from books.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_TALENT_BOOK)]
public enum TalentBookOrders
{
    /// <summary>Teaches a talent to a hero: <see cref="LearnTalentBook"/>.</summary>
    CS_TALENT_BOOK_LEARN = 0,

    /// <summary>Asks which books a hero has learned. Values: hero id.</summary>
    CS_TALENT_BOOK_QUERY = 1,

    /// <summary>Lets a hero forget a talent: <see cref="ForgetTalentBook"/>.</summary>
    CS_TALENT_BOOK_FORGET = 2,

    /// <summary>Asks how many heroes have learned each book. The client never sends it.</summary>
    CS_TALENT_BOOK_LEARNT_QUERY = 3,

    /// <summary>
    /// Asks which heroes have learned a book. Values: item id of the book. The client never sends it.
    /// </summary>
    CS_TALENT_BOOK_HERO_QUERY = 4,

    /// <summary>
    /// Asks whether a hero has room for another talent from a book, and the player a suitable book. Values: hero id.
    /// </summary>
    CS_TALENT_BOOK_HERO_CAN_LEARN_QUERY = 5,

    /// <summary>Asks how many talents from books the player's heroes have, by quality.</summary>
    CS_TALENT_BOOK_HERO_TALENT_AMOUNT_QUERY = 6,
}

/// <summary>Answers about talents from books.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_TALENT_BOOK)]
public enum TalentBookAnswers
{
    /// <summary>The hero has learned a book: <see cref="HeroTalentBook"/>.</summary>
    SC_TALENT_BOOK_LEARN = 0,

    /// <summary>The books that a hero has learned: <see cref="HeroTalentBooks"/>.</summary>
    SC_TALENT_BOOK_QUERY = 1,

    /// <summary>The hero has forgotten a talent: <see cref="ForgottenTalentBook"/>.</summary>
    SC_TALENT_BOOK_FORGET = 2,

    /// <summary>
    /// How many heroes have learned each book: <see cref="LearnedTalentBooks"/>. The client doesn't wait for this
    /// answer.
    /// </summary>
    SC_TALENT_BOOK_LEARNT_QUERY = 3,

    /// <summary>
    /// The heroes who have learned a book: <see cref="HeroesWithTalentBook"/>. The client doesn't wait for this answer.
    /// </summary>
    SC_TALENT_BOOK_HERO_QUERY = 4,

    /// <summary>Whether a hero can learn another book: <see cref="TalentBookRoom"/>.</summary>
    SC_TALENT_BOOK_HERO_CAN_LEARN_QUERY = 5,

    /// <summary>
    /// How many talents from books the player's heroes have, by quality: <see cref="TalentBookCounts"/>.
    /// </summary>
    SC_TALENT_BOOK_HERO_TALENT_AMOUNT_QUERY = 6,
}
