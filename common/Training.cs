namespace Common;

/// <summary>What an army's heroes learn while they train on a field. The player reads it before they march.</summary>
public static class Training
{
    /// <summary>Stamina that a round takes of each hero; rounds that an army may do in one march.</summary>
    public const int StaminaOfRound = 10, MostRounds = 10;
    const int FirstLevel = 2;

    /// <summary>As long as the weakest hero keeps on his feet.</summary>
    public static int Rounds(float stamina) => Math.Clamp((int)stamina / StaminaOfRound, 0, MostRounds);

    /// <summary>Of each round: better land and more soldiers teach more.</summary>
    /// <param name="byEra">The least, for each era of the realm.</param>
    /// <param name="soldiersOfOneMore">So many soldiers bring as much again; 0 when their number doesn't count.</param>
    public static int Experience(IReadOnlyList<int> byEra, int ofLevel, int soldiersOfOneMore, int era, int level, int soldiers)
    {
        if (soldiers <= 0 || era < 0 || era >= byEra.Count) return 0;
        var experience = byEra[era] + ofLevel * (level - FirstLevel);
        return soldiersOfOneMore < 1 ? experience : (int)(experience * ((float)soldiers / soldiersOfOneMore + 1));
    }
}
