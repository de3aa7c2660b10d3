/// <summary>Base class of tests of Anna's heroes.</summary>
public abstract class HeroTest : PlayerTest
{
    protected void Give(string id, int count) => Ask(() => Rewards.Give(Anna, [Rewards.One(id, count)]));

    /// <summary>Returns how much of something the player has.</summary>
    protected long Held(string id) => Ask(() => Costs.Held(Anna, id));
}
