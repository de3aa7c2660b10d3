namespace Engine;

public static class Web { public static Request Get(string address) => throw null!; public static Request Post(string address, byte[] body) => throw null!; }  // Result: byte[]; https certificates checked
