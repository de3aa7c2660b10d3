/*
 * Adds a lookup of the buff table and a load handler that only repeats the server query.
 */
namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class LordDataService
{
    static BufferSerializer? mBuffSerializer => Tables.Get<BufferSerializer>();

    void OnConfigLoadHanlder(string name, object? table, VarStore? args) => RequeryRoleBuff();
}
