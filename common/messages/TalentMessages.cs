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

    /// <summary>Not in use: asks for the hero's talents in one tree, see <see cref="AskTalents"/>.</summary>
    CS_SUB_MSG_QUERY_TREE_INFO = 2,
}

/// <summary>Answers about talent trees.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_TALENT_TREE)]
public enum TalentAnswers
{
    /// <summary>A talent was raised: <see cref="RaisedTalent"/>.</summary>
    SC_SUB_MSG_LEVEL_UP_POINT = 0,

    /// <summary>The talents in the hero's trees were reset. No values.</summary>
    SC_SUB_MSG_CLEAR_ALL_TREE = 1,

    /// <summary>Not in use: the hero's talents in one tree, see <see cref="HeroTalents"/>.</summary>
    SC_SUB_MSG_QUERY_TREE_INFO = 2,
}

/// <summary>Orders about talents that heroes learn from books.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_TALENT_BOOK)]
public enum TalentBookOrders
{
    /// <summary>Teaches a talent to a hero: <see cref="LearnTalentBook"/>.</summary>
    CS_TALENT_BOOK_LEARN = 0,

    /// <summary>Not in use: asks which books a hero has learned. Values: hero id.</summary>
    CS_TALENT_BOOK_QUERY = 1,

    /// <summary>Lets a hero forget a talent: <see cref="ForgetTalentBook"/>.</summary>
    CS_TALENT_BOOK_FORGET = 2,

    /// <summary>Not in use: asks how many heroes have learned each book.</summary>
    CS_TALENT_BOOK_LEARNT_QUERY = 3,

    /// <summary>Not in use: asks which heroes have learned a book. Values: item id of the book.</summary>
    CS_TALENT_BOOK_HERO_QUERY = 4,

    /// <summary>
    /// Not in use: asks whether a hero has room for another talent from a book, and the player has a suitable book.
    /// Values: hero id.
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

    /// <summary>Not in use: the books that a hero has learned, see <see cref="HeroTalentBooks"/>.</summary>
    SC_TALENT_BOOK_QUERY = 1,

    /// <summary>The hero has forgotten a talent: <see cref="ForgottenTalentBook"/>.</summary>
    SC_TALENT_BOOK_FORGET = 2,

    /// <summary>
    /// Not in use: how many heroes have learned each book, see <see cref="LearnedTalentBooks"/>.
    /// </summary>
    SC_TALENT_BOOK_LEARNT_QUERY = 3,

    /// <summary>
    /// Not in use: the heroes who have learned a book, see <see cref="HeroesWithTalentBook"/>.
    /// </summary>
    SC_TALENT_BOOK_HERO_QUERY = 4,

    /// <summary>Not in use: whether a hero can learn another book, see <see cref="TalentBookRoom"/>.</summary>
    SC_TALENT_BOOK_HERO_CAN_LEARN_QUERY = 5,

    /// <summary>
    /// How many talents from books the player's heroes have, by quality: <see cref="TalentBookCounts"/>.
    /// </summary>
    SC_TALENT_BOOK_HERO_TALENT_AMOUNT_QUERY = 6,
}
