using System.Collections.Generic;

namespace Desktop;

/// <summary>
/// The programs of the graphics side. "camera", "things" and "image" are set for each draw; every other
/// uniform is looked up by its name in the material, then among the global values, and else is zero.
/// </summary>
static class Shaders
{
    /// <summary>So many things of one mesh go into one draw: each has three rows of its matrix and a tint.</summary>
    public const int ThingsADraw = 48;

    const string MeshCorners = """
        #version 330
        layout(location = 0) in vec3 point;
        layout(location = 1) in vec2 textureAt;
        layout(location = 2) in vec3 normal;
        layout(location = 3) in vec4 cornerColour;
        uniform mat4 camera;
        uniform vec4 things[192];
        out vec4 colour;
        out vec2 at;

        """;

    /// <summary>Light is worked out at the corners: there are far fewer of them than of pixels.</summary>
    const string LitCorners = MeshCorners + """
        uniform vec4 toSun;
        uniform vec4 sunLight;
        uniform vec4 skyLight;
        uniform vec4 groundLight;
        void main() {
            int first = gl_InstanceID * 4;
            vec4 x = things[first], y = things[first + 1], z = things[first + 2], p = vec4(point, 1.0);
            // Across stretched surfaces the normal stays upright.
            vec3 up = normalize(vec3(dot(cross(y.xyz, z.xyz), normal), dot(cross(z.xyz, x.xyz), normal), dot(cross(x.xyz, y.xyz), normal)));
            vec3 light = mix(groundLight.rgb, skyLight.rgb, up.y * 0.5 + 0.5) + sunLight.rgb * max(dot(up, toSun.xyz), 0.0);
            colour = cornerColour * things[first + 3] * vec4(light, 1.0);
            at = textureAt;
            gl_Position = camera * vec4(dot(x, p), dot(y, p), dot(z, p), 1.0);
        }
        """;

    const string PlainCorners = MeshCorners + """
        void main() {
            int first = gl_InstanceID * 4;
            vec4 p = vec4(point, 1.0);
            colour = cornerColour * things[first + 3];
            at = textureAt;
            gl_Position = camera * vec4(dot(things[first], p), dot(things[first + 1], p), dot(things[first + 2], p), 1.0);
        }
        """;

    /// <summary>Also serves image steps, which fill their target with one quad.</summary>
    public const string QuadCorners = """
        #version 330
        layout(location = 0) in vec3 point;
        layout(location = 1) in vec2 textureAt;
        layout(location = 3) in vec4 cornerColour;
        uniform mat4 camera;
        out vec4 colour;
        out vec2 at;
        void main() {
            colour = cornerColour;
            at = textureAt;
            gl_Position = camera * vec4(point, 1.0);
        }
        """;

    const string Coloured = """
        #version 330
        in vec4 colour;
        out vec4 result;
        void main() { result = colour; }
        """;

    public const string Textured = """
        #version 330
        in vec4 colour;
        in vec2 at;
        uniform sampler2D image;
        out vec4 result;
        void main() { result = texture(image, at) * colour; }
        """;

    /// <summary>Corners and pixels by the name that materials use; reading a texture is left out where there is none.</summary>
    public static (string Corners, string Pixels)? ForMesh(string name, bool hasTexture) => name switch
    {
        "Solid" => (LitCorners, hasTexture ? Textured : Coloured),
        "Unlit" or "SeeThrough" or "Glow" => (PlainCorners, hasTexture ? Textured : Coloured),
        _ => null,
    };

    /// <summary>What image steps do with each pixel.</summary>
    public static readonly Dictionary<string, string> ForImages = new();
}
