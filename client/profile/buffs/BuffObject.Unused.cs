namespace Ordovan.GameLogic.Manager;

/// <summary>Not in use: a buff and its effects.</summary>
public sealed class BuffData(string buffID)
{
    public string BuffID { get; private set; } = buffID;
    public List<int> EffectIDs { get; } = [];

    public void Destroy()
    {
        BuffID = "";
        EffectIDs.Clear();
    }

    public void AddEffect(int effect) => EffectIDs.Add(effect);
}

/// <summary>Not in use: an effect and the buff that causes it.</summary>
public sealed class EffectData
{
    public int EffectID { get; private set; }
    public string BuffID { get; private set; } = "";

    public void SetData(ref int index, VarStore args)
    {
        EffectID = args.GetInt(index++);
        BuffID = args.GetString(index++);
    }

    public void Destroy() => EffectID = 0;
}
