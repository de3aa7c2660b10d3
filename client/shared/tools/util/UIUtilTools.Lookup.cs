/*
 * Turns pairs of a type name and a text into a VarStore, in one pass that calls the matching Add
 * method for each pair in list order.
 */
using System.Diagnostics.CodeAnalysis;

namespace Ordovan.GameLogic.Tools;

// The parser for the arguments of windows that tables contain.
public sealed partial class UIUtilTools
{
    /// <summary>Parses typed values, each written as type:value. Unknown types are skipped.</summary>
    [return: NotNullIfNotNull(nameof(list))]
    public VarStore? ParseParams(List<SS_ItemInfo>? list)
    {
        if (list is null)
            return null;
        // An empty list gives an empty store, not null. An unknown type leaves no gap: int, foo,
        // string leads to AddInt, then AddString.
        var store = VarStore.CreateVarStore();
        foreach (var pair in list)
            switch (pair.ItemName)
            {
                // Names must match exactly, so "Int" would be skipped.
                case "bool":
                    store.AddBool(Tolerant.Bool(pair.ItemVaule));
                    break;
                case "byte":
                    store.AddByte(Tolerant.Byte(pair.ItemVaule));
                    break;
                case "int":
                    store.AddInt(Tolerant.Int(pair.ItemVaule));
                    break;
                case "long" or "int64":
                    store.AddInt64(Tolerant.Long(pair.ItemVaule));
                    break;
                // Text goes in as written, without parsing.
                case "string" or "wstring":
                    store.AddString(pair.ItemVaule);
                    break;
            }
        return store;
    }
}
