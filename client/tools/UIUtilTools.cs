namespace Ordovan.GameLogic.Tools;

public sealed partial class UIUtilTools
{
    /// <summary>Typed values, each written as type:value. Unknown types add nothing.</summary>
    public VarStore ParseParams(List<SS_ItemInfo> list)
    {
        var store = VarStore.CreateVarStore();
        foreach (var pair in list)
            switch (pair.ItemName)
            {
                case "bool": store.AddBool(Tolerant.Bool(pair.ItemVaule)); break;
                case "byte": store.AddByte(Tolerant.Byte(pair.ItemVaule)); break;
                case "int": store.AddInt(Tolerant.Int(pair.ItemVaule)); break;
                case "long" or "int64": store.AddInt64(Tolerant.Long(pair.ItemVaule)); break;
                case "wstring": store.AddWideStr(pair.ItemVaule); break;
                case "string": store.AddString(pair.ItemVaule); break;
            }
        return store;
    }
}
