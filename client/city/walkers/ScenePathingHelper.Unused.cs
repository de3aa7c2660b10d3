namespace Ordovan.Logic.InnerCity;

// Members that nothing calls yet.
public sealed partial class ScenePathingHelper
{
    /// <summary>Creates the guards who stand in the city from the beginning.</summary>
    public void CreateAllUnLockNpc()
    {
        foreach (var row in Table?.GetUnLockNpcs(CityType).Values ?? Enumerable.Empty<NpcInfo>())
            if (row.ImmediatelyCreate)
                CreatNpcObject(row, null);
    }
}
