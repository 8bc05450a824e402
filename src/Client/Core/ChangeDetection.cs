namespace Client.Core;

/// <summary>Helps code that only acts when a value has changed since the last check.</summary>
static class ChangeDetection
{
    /// <summary>Stores a new value in the variable on which it is called.</summary>
    /// <returns>True when it differs from the old one.</returns>
    public static bool SetIfChanged<T>(this ref T value, T newValue) where T : struct, IEquatable<T>
    {
        if (value.Equals(newValue)) return false;
        value = newValue;
        return true;
    }
}
